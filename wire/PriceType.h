// The currencies of prices: ShopItem::pType. ITS_SHOPS means the shop's own currency.
#pragma once
#include "Enum.h"

XW_ENUM(PriceType, ITS_SHOPS, GOLD, DEW, FAVOUR, ZONE_BEAN = 7, MARKET_TICKET, SUMMON_POINTS, ROOF_TILE = 15);
