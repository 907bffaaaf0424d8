// Two on their way to the valley, or there: players, or one with company from the valley. handlers/team.cpp has how
// they find each other, handlers/valley.cpp what happens there.
#pragma once
#include "Named.h"
#include "Parties.h"

struct Trip : Party {
    int area = Named::VALLEY_FOR_TWO, diff = 1, levelLimit = 0;
    bool isSecret = false;    // whom the captain hasn't called stays away
    bool isProposed = false;  // to set out; in the valley, to go home
    bool isUnderWay = false;
    int follower = 0;                      // whom others there see behind the captain
    std::set<int> inside;                  // who has been seen in the valley
    std::set<int> applied;                 // players
    int fight = 0;                         // of two players; 0: none
    std::map<int, std::string> decisions;  // in it, by battle index
    // When the other one last said no to the captain, or ran away from a fight, and the time before: milliseconds.
    std::array<int64_t, 2> refused{};
    static constexpr const char* NAME = "trips";
    template <class V>
    void Each(V& v) {
        v(id, members, area, diff, levelLimit, isSecret, isUnderWay, inside);
    }
};

// How far a player has come there.
struct Valley {
    enum Passed { NOT_YET, ALL_BEATEN, BOX_TAKEN };
    std::vector<int> beaten, opened;
    int diff = 0;  // of the day's easiest fight; of the latest one until somebody is beaten
    int open = 1;  // the hardest that may be tried
    int passed = NOT_YET, refreshed = 0;
    int64_t since = 0;
    int best = 0;                // the hardest that was passed
    int trips = 0, escapes = 0;  // with somebody; left in the middle
    bool isLeaving = false;      // both have agreed to
    bool isTwo = false;          // the other one was there, too, when the player last asked for anything
    static constexpr const char* NAME = "valley for two";
    template <class V>
    void Each(V& v) {
        v(beaten, opened, diff, open, passed, refreshed, since, gone, best, trips, escapes);
    }
    bool IsUnderWay() const { return !beaten.empty(); }
    // How hard it is for whoever is alone: as he likes, until he has begun.
    int Choose(int wish) const { return IsUnderWay() ? diff : std::clamp(wish, 1, open); }
    int GetBest() const { return std::max(best, open - 1); }  // older players' aren't kept
    Valley Anew() const {
        return {.diff = diff, .open = open, .refreshed = refreshed, .best = best, .trips = trips, .escapes = escapes};
    }
};

Trip* FindTrip(Session& session);  // his; none
// How hard the valley is for them: as they have agreed, but no harder than each of them can go, nor than what the
// captain has begun today.
int GetDiff(Server& server, const Trip& trip);
bool IsPair(const Trip* trip);  // false for none, too
bool Leads(Session& session, const Trip* trip);
void Refuse(Trip& trip);             // the other one follows the captain nowhere now
bool IsLeftAlone(const Trip& trip);  // the captain calls him nowhere: so he can leave whom he doesn't want to follow
Player* GetMate(Session& session, const Trip* trip);  // the other player; none when that is somebody of the valley
bool MayTry(Session& session, int diff);              // else he is told why not
void GoHome(Session& session);
