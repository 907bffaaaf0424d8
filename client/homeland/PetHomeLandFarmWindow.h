// The farm of a house.
#pragma once
#include "home_land_farm.h"

class PetHomeLandFarmWindow {
public:
    static void CreateWindow(const rec::List<Farm>& farm);
};
