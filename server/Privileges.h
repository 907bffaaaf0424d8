// What a guest of the player's rank may do how often: rests, sweeps, purchases. And what one time more costs.
#pragma once
#include "Player.h"
#include "vip_levels_privileges.h"

const XwLocalVipPrivilegeData& GetPrivileges(const Player& player);  // nothing at all for unknown ranks
int GetPrice(const std::string& prices, int times);                  // after so many, of "10;20;40"; the last one stays
// Of the n-th time of a day, from 1.
const XwLocalVipTimeToPriceData* FindPrices(int time);  // none: not so often
const XwLocalVipTimeToPriceData& GetPrices(int time);   // the last ones stay
