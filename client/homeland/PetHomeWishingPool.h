// The wishing well of a house.
#pragma once

class PetHomeWishingPool {
public:
    static void CreatWindow(int areaId, int houseId, int poolId);
};
