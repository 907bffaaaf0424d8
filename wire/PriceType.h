// What goods are paid with, ShopItem::pType. A shop with a money of its own need not say so.
#pragma once
#include "Enum.h"

XW_ENUM(PriceType, ITS_SHOPS, GOLD, DEW, FAVOUR, ZONE_BEAN = 7, MARKET_TICKET, SUMMON_POINTS, ROOF_TILE = 15);
