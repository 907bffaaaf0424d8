#include "SampleHouse.h"

#include "Homes.h"

void GiveHouse(Server& server, int areaId, int houseId, const Player& owner) {
    for (House& house : AdvanceHouses(server)) {
        if (house.areaId != areaId || house.houseId != houseId) continue;
        house.owner = owner.info.id;
        house.Reset();
    }
}
