// The districts of the home land.
#pragma once
#include "home_land_houses.h"

class PetHomeLandAreaListWindow {
public:
    static void CreateWindow(const rec::List<HomelandArea>& areas);
};
