// What something costs, as the research window's tables tell it: items and how many of each; and what comes of things
// that are taken apart.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "Object.h"

class KitGrid;

using CostList = std::vector<std::pair<int, int>>;

std::vector<int> ReadNumbers(const std::string& text);                     // "3;5"
CostList ReadCosts(const std::string& items, const std::string& amounts);  // "100000001;100400011", "500;3"
bool CanPay(const CostList& costs);
void ShowCosts(const Ref<KitGrid>& grid, const CostList& costs);  // slots that keep themselves up to date

std::string ShowNeed(const std::string& need, bool isMet);  // red as long as it isn't

void AddDrop(std::vector<ItemMsg>& sum, int dropId, int times = 1);  // all that the list may give
