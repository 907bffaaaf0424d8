// The houses of the home land and their owners. handlers/homeland.cpp implements the streets,
// handlers/homeland_house.cpp what players do in a house.
#pragma once
#include <set>

#include "Scheduler.h"
#include "Server.h"
#include "Session.h"
#include "home_land_decoration.h"
#include "home_land_farm.h"
#include "home_land_tables.h"
#include "named_currencies.h"

constexpr int TILES = Named::ROOF_TILE;  // the home land's currency

struct House {
    struct Plot {
        int farmId = 0, plantId = 0;  // 0: nothing grows
        bool open = false;
        int64_t ripeAt = 0;
        std::set<PlayerId> helped, tasted;  // neighbours who have watered this crop; who have tasted it
        std::set<PlayerId>& GetHelpers(bool isRipe) { return isRipe ? tasted : helped; }
        void Sow(int plant, int64_t ripe) {
            plantId = plant;
            ripeAt = ripe;
            helped.clear();
            tasted.clear();
        }
        MEMBERS(farmId, plantId, open, ripeAt, helped, tasted)
    };
    struct Seat {
        int seatId = 0;
        CreatureId card;
        int64_t since = 0;
        MEMBERS(seatId, card, since)
    };
    struct Job {
        int stoneId = 0, refreshed = 0;
        std::vector<int> effects;
        std::vector<SpeciesId> workers;
        int64_t endsAt = 0;  // 0: no job
        MEMBERS(stoneId, refreshed, effects, workers, endsAt)
    };

    int areaId = 0, houseId = 0;
    PlayerId owner, bidder;  // 0 for none
    int price = 0;
    int64_t biddingEnds = 0;
    std::vector<Plot> plots;
    std::vector<Seat> seats;
    Job job;
    int wellProgress = 0, draws = 0;  // draws: only from older saved games; now Resident::draws
    rec::List<Mecorate> pieces;
    void Reset();  // resets it for a new owner
    int64_t GetId() const { return areaId * 100 + houseId; }
    MEMBERS(areaId, houseId, owner, bidder, price, biddingEnds, plots, seats, job, wellProgress, draws, pieces)
};
struct Resident {  // data of a player, independent of the house
    int areaId = 0, houseId = 0, map = 0;
    float x = 0, y = 0, z = 0, dir = 0;
    int64_t seen = 0;  // when the player entered or last asked who is around, milliseconds
    bool welcomed = false;
    std::set<int> plants, pieces;      // plants whose seeds the player has; furniture that they own
    int helped = 0;                    // neighbours today
    int fights = 0;                    // against the boss today
    std::vector<int> bossHp{0, 0, 0};  // health that the boss has lost to the player today, by level
    std::map<int64_t, int> draws;      // left from wells that the player has filled, by house
    static constexpr int MAX_HELPS_PER_DAY = 10;
    SAVED("resident", areaId, houseId, map, x, y, z, dir, seen, welcomed, plants, pieces, helped, fights, bossHp, draws)
};

const HomeLandData& Land();                                 // its tables
std::vector<House>& AdvanceHouses(Server& server);          // of all streets, brought up to the present time
const std::vector<House>& GetHouses(const Server& server);  // as they were then
Resident& GetResident(Player& player);
bool IsAtHome(Player& player);  // in a street or house of the home land
// These refuse the request and return null if there is no such house; MyHouse also if it isn't the player's.
House* FindHouse(Session& session, int areaId, int houseId);
House* MyHouse(Session& session, int areaId, int houseId);
House* MyHouse(Session& session, int64_t id);

rec::List<Farm> DescribeFields(const House& house, PlayerId viewer);
bool HasRipeField(const House& house);  // any of its fields
// Ends the training of the creature there and adds its experience.
void EndTraining(Session& session, House::Seat& seat);
