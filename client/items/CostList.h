// Helpers for prices as they are stored in the config tables, and for what players get for dismantled items.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "Object.h"

class KitGrid;

using CostList = std::vector<std::pair<int, int>>;  // item id and amount

std::vector<int> ReadNumbers(const std::string& text);                     // "3;5"
CostList ReadCosts(const std::string& items, const std::string& amounts);  // "100000001;100400011", "500;3"
bool CanPay(const CostList& costs);
void ShowCosts(const Ref<KitGrid>& grid, const CostList& costs);  // in slots that update themselves

std::string FormatRequirement(const std::string& need, bool isMet);  // in red if it isn't met

void AddDrop(std::vector<ItemMsg>& sum, int dropId, int times = 1);  // adds all items of the drop list
