// The houses of the home land, and who lives in them. handlers/homeland.cpp has the streets,
// handlers/homeland_house.cpp what is done in a house.
#pragma once
#include <set>

#include "Named.h"
#include "Scheduler.h"
#include "Server.h"
#include "Session.h"
#include "home_land.h"
#include "home_land_farm.h"
#include "home_land_houses.h"

constexpr int TILES = Named::ROOF_TILE;  // the home land's coin

struct House {
    struct Plot {
        int farmId = 0, plantId = 0;  // 0: nothing grows
        bool open = false;
        int64_t ripeAt = 0;
        std::set<int> helped, tasted;  // neighbours who have watered it this time; who have tasted
        std::set<int>& GetHelpers(bool isRipe) { return isRipe ? tasted : helped; }
        void Sow(int plant, int64_t ripe) {
            plantId = plant, ripeAt = ripe;
            helped.clear(), tasted.clear();
        }
        template <class V>
        void Each(V& v) {
            v(farmId, plantId, open, ripeAt, helped, tasted);
        }
    };
    struct Seat {
        int seatId = 0;
        int64_t card = 0, since = 0;
        template <class V>
        void Each(V& v) {
            v(seatId, card, since);
        }
    };
    struct Job {
        int stoneId = 0, refreshed = 0;
        std::vector<int> effects, workers;  // workers by their species
        int64_t endsAt = 0;                 // 0: nobody works
        template <class V>
        void Each(V& v) {
            v(stoneId, refreshed, effects, workers, endsAt);
        }
    };

    int areaId = 0, houseId = 0;
    int owner = 0, bidder = 0, price = 0;  // players' ids
    int64_t biddingEnds = 0;
    std::vector<Plot> plots;
    std::vector<Seat> seats;
    Job job;
    int wellProgress = 0, draws = 0;  // draws: of an owner who lived there before they were his own; see Resident
    rec::List<Mecorate> pieces;
    void Furnish();  // for a new owner
    int64_t GetId() const { return areaId * 100 + houseId; }
    template <class V>
    void Each(V& v) {
        v(areaId, houseId, owner, bidder, price, biddingEnds, plots, seats, job, wellProgress, draws, pieces);
    }
};
struct Resident {  // what a player keeps, whichever house is his
    int areaId = 0, houseId = 0, map = 0;
    float x = 0, y = 0, z = 0, dir = 0;
    int64_t seen = 0;  // when he came there, or last asked who is around
    bool welcomed = false;
    std::set<int> plants, pieces;      // whose seeds he has; what he has bought
    int helped = 0;                    // neighbours, today
    int fights = 0;                    // with the boss, today
    std::vector<int> bossHp{0, 0, 0};  // what it has lost to him, today
    std::map<int64_t, int> draws;      // from wells that he has filled, by house
    static constexpr const char* NAME = "resident";
    static constexpr int HELPS_A_DAY = 10;
    template <class V>
    void Each(V& v) {
        v(areaId, houseId, map, x, y, z, dir, seen, welcomed, plants, pieces, gone, helped, fights, bossHp, draws);
    }
};

const HomeLandData& Land();                         // its tables
std::vector<House>& AdvanceHouses(Server& server);  // of all streets; what time has brought them has happened
Resident& GetResident(Player& player);
bool IsAtHome(Player& player);  // in a street or house, not out in the valley
// Refusals when there is none; MyHouse also for what isn't the player's own.
House* FindHouse(Session& session, int areaId, int houseId);
House* MyHouse(Session& session, int areaId, int houseId);
House* MyHouse(Session& session, int64_t id);

rec::List<Farm> TellFields(const House& house, int viewer);
bool IsRipe(const House& house);                    // something in its fields
void StandUp(Session& session, House::Seat& seat);  // with what the creature there has learned

void GiveHouse(Server& server, int areaId, int houseId, const Player& owner);  // with its fields and cushions, empty
