// Houses of the home land.
#pragma once
#include "Server.h"

void GiveHouse(Server& server, int areaId, int houseId, const Player& owner);  // with its fields and cushions, empty
