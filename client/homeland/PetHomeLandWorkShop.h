// The workshop of a house.
#pragma once

class PetHomeLandWorkShop {
public:
    static void PetWorkShopCreat(int areaId, int houseId);
};
