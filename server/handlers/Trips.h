// Parties for the valley for two: two players, or a player and a bot. handlers/trips.cpp implements how they meet,
// handlers/valley.cpp the valley.
#pragma once
#include "Parties.h"
#include "named_places.h"

struct Trip : Party {
    int area = Named::VALLEY_FOR_TWO, diff = 1, levelLimit = 0;
    bool isSecret = false;    // hidden from the list of parties; bots don't apply to it
    bool isProposed = false;  // the captain has proposed to set out or, in the valley, to leave
    bool isUnderWay = false;
    PlayerId follower;           // walks behind the captain, for others in the valley
    std::set<PlayerId> inside;   // players who have arrived in the valley
    std::set<PlayerId> applied;  // players who have asked to join
    int fight = 0;               // id of the fight that both clients play; 0 for none, or if each plays one of its own
    std::map<int, std::string> decisions;  // for the present turn of the fight, by battle index
    // The last two times at which the other player said no to the captain or ran away from a fight, milliseconds.
    std::array<int64_t, 2> refused{};
    SAVED("trips", id, members, area, diff, levelLimit, isSecret, isUnderWay, inside)
};

// A player's progress in the valley for two.
struct Valley {
    enum Passed { NOT_YET, ALL_BEATEN, BOX_TAKEN };
    std::vector<int> beaten, opened;
    int diff = 0;           // difficulty of today's easiest fight; before the first win, of the last fight
    int maxDifficulty = 1;  // the highest difficulty that the player may try
    int passed = NOT_YET, refreshed = 0;
    int64_t since = 0;
    int best = 0;                // the highest difficulty completed
    int trips = 0, escapes = 0;  // with another player or a bot; those that the player left early
    bool isLeaving = false;      // both players have agreed to leave
    bool wasTogether = false;    // the other player was there, too, when the client was last told of the bosses
    SAVED("valley for two", beaten, opened, diff, maxDifficulty, passed, refreshed, since, best, trips, escapes)
    bool IsUnderWay() const { return !beaten.empty(); }
    // The difficulty for a player who is alone: free to choose until the first win.
    int ChooseDifficulty(int wish) const { return IsUnderWay() ? diff : std::clamp(wish, 1, maxDifficulty); }
    int GetBest() const { return std::max(best, maxDifficulty - 1); }  // older saved games have no `best`
    Valley Restarted() const {
        return {.diff = diff,
                .maxDifficulty = maxDifficulty,
                .refreshed = refreshed,
                .best = best,
                .trips = trips,
                .escapes = escapes};
    }
};

const Trip* FindTrip(Session& session);  // null if the player has none
Trip* EditTrip(Session& session);        // the same, to change it
// The party's difficulty: the one agreed on, but at most what each player may try and what the captain has begun today.
int GetDiff(Server& server, const Trip& trip);
bool IsPair(const Trip* trip);  // false for null
bool Leads(Session& session, const Trip* trip);
void NoteRefusal(Trip& trip);  // notes that the other player refuses to follow the captain
// Whether the other player has refused twice within a minute. Then the captain can't call them for 15 seconds, which
// leaves them time to quit the party.
bool HasRefusedTwice(const Trip& trip);
Player* GetMate(Session& session, const Trip* trip);  // the other player; null if it is a bot
bool MayTry(Session& session, int diff);              // else refuses the request
void GoHome(Session& session);
