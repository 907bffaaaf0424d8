// The only way to take creatures from a player. Features register where a creature may be busy, and what they do after
// one was removed:
//     const BusyCheck s_errands("它跑腿去了，还没回来。", [](Session& session, CreatureId creature) { return ...; });
//     const RemovalHook s_chapters([](Session& session, const Card& gone) { ... });
// A handler that takes creatures calls
//     if (!RemoveCreatures(session, request.cardPIds)) return;  // refused, with a message for the player
#pragma once
#include "Session.h"

// A creature for which isThere returns true is away or at work, and can't be removed. `why` is the message for the
// player.
class BusyCheck {
public:
    using Test = bool (*)(Session& session, CreatureId creature);
    using End = void (*)(Session& session, CreatureId creature);
    BusyCheck(const char* why, Test isThere, End end = nullptr);  // `end` calls it back; null if that isn't possible
};
class RemovalHook {
public:
    using Follow = void (*)(Session& session, const Card& gone);
    explicit RemovalHook(Follow follow);
};

enum FromTeams : int {
    STAY_IN_TEAMS,  // members of teams are refused
    LEAVE_TEAMS     // for windows that ask the player about them first
};
// Removes the creatures; what they wear returns to the bag. Refuses the request if an id is there twice or isn't the
// player's, if a creature is locked or busy, or if the player or the main team would be left without any.
bool RemoveCreatures(Session& session, const rec::List<CreatureId>& ids, FromTeams teams = STAY_IN_TEAMS);

// Whether the creatures can be sent somewhere: at most `most`, each the player's own and named once, none where it
// can't be called back from. Otherwise refuses the request.
bool MaySend(Session& session, const rec::List<CreatureId>& ids, size_t most);
// Calls the creature back from wherever it is busy, and takes it out of all teams. If that isn't possible, refuses the
// request and returns false.
bool CallBack(Session& session, CreatureId creature);
// Puts a creature into the first free place of the main team, unless a story task asks for this species, or a member
// has the same m_LineUpId.
void JoinTeam(Session& session, const Card& newcomer);
// Takes the creatures out of all teams. Returns false and changes nothing if the main team would be empty.
bool LeaveTeams(Session& session, const std::set<CreatureId>& ids);
// Takes the creature off its bench, see handlers/benches.cpp.
void LeaveBench(Player& player, CreatureId creature);

// Equipment and stones as items for the bag.
ItemMsg AsItem(const Equipment& worn);
ItemMsg AsItem(const pStone& worn);
