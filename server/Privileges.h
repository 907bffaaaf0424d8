// How often a player with their VIP level may do things per day: resets, sweeps, purchases. And the prices of doing
// them again.
#pragma once
#include "Player.h"
#include "vip_levels_privileges.h"

const XwLocalVipPrivilegeData& GetPrivileges(const Player& player);  // all 0 for an unknown VIP level
// Picks a price from a list like "10;20;40" by how often it was paid before. The last price holds from there on.
int GetPrice(const std::string& prices, int times);
// Prices of the n-th time of a day, from 1.
const XwLocalVipTimeToPriceData* FindPrices(int time);  // null: not possible that often
const XwLocalVipTimeToPriceData& GetPrices(int time);   // beyond the table, its last prices
