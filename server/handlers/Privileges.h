// How often per day a player may reset, sweep and buy things, which depends on the VIP level. And the prices of doing
// so again.
#pragma once
#include "Player.h"
#include "RowPtr.h"
#include "vip_tables.h"

const XwLocalVipPrivilegeData& GetPrivileges(const Player& player);  // all 0 for an unknown VIP level
// Picks a price from a list like "10;20;40" by how often it was paid before. The last price holds from there on.
int GetPrice(const std::string& prices, int times);
// Prices of the n-th time of a day, from 1.
RowPtr<XwLocalVipTimeToPriceData> FindPrices(int time);  // null: not possible that often
const XwLocalVipTimeToPriceData& GetPrices(int time);    // beyond the table, its last prices
