// The rules for the player's clothes. Levels are those of places, not of pieces.
#pragma once
#include <string>
#include <vector>

#include "CostList.h"

namespace TrainerEquipment {
constexpr int PLACES = 6;
int GetBody(int itemId);                    // the place of the piece, starting at 1
std::string GetEffect(int itemId, int lv);  // such as "力气+12"
std::string GetDescription(int itemId);
int GetValue(int itemId, int lv);
int GetMaxLv();
bool IsBreakthrough(int lv);  // whether the next level changes the colour
std::string GetFrame(int lv);
std::string GetName(int itemId, int lv);  // in the colour of the level
CostList GetCosts(int lv);                // price of the next level
bool CanLevel(int lv);                    // whether the next level exists, is allowed, and the player can pay for it
std::vector<int> GetOwned();              // an item id for each piece in the bag, fewest stars first
}  // namespace TrainerEquipment
