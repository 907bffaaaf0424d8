// A creature leaves its player by one road. The features tell where it may be busy, and what they do once it is gone:
//     const BusyCheck s_errands("它跑腿去了，还没回来。", [](Session& session, int64_t creature) { return ...; });
//     const RemovalHook s_chapters([](Session& session, const Card& gone) { ... });
// and whoever takes creatures says
//     if (!RemoveCreatures(session, request.cardPIds)) return;  // the player has read why
#pragma once
#include "Session.h"

// It isn't with its player now, and doesn't leave him from there.
class BusyCheck {
public:
    using Test = bool (*)(Session& session, int64_t creature);
    using End = void (*)(Session& session, int64_t creature);
    BusyCheck(const char* why, Test isThere, End end = nullptr);  // with `end` it can be called back at any time
};
class RemovalHook {
public:
    using Follow = void (*)(Session& session, const Card& gone);
    explicit RemovalHook(Follow follow);
};

// Each is named once, is the player's own, not locked and not busy, and somebody stays. What they wear comes back.
enum FromTeams : int {
    STAY_IN_TEAMS,
    LEAVE_TEAMS
};  // the latter where the player was asked about those that stand in one
bool RemoveCreatures(Session& session, const rec::List<int64_t>& ids, FromTeams teams = STAY_IN_TEAMS);

// So many at most, each named once, the player's own, and not already where it can't be called back from.
bool MaySend(Session& session, const rec::List<int64_t>& ids, size_t most);
// Out of all teams, and back from where it can be called back; or the player reads why not.
bool CallBack(Session& session, int64_t creature);
// Into the first free place of the main team, unless somebody of the story waits for such a creature.
void JoinTeam(Session& session, const Card& newcomer);
// Their places become free. False, and nothing happens: the main team would be empty.
bool LeaveTeams(Session& session, const std::set<int64_t>& ids);
// From the bench where it sits.
void GetUp(Player& player, int64_t creature);

// What it wore, as it goes into the bag.
ItemMsg AsItem(const Equipment& worn);
ItemMsg AsItem(const pStone& worn);
