// The item shops. XwRiskerItemAttr.cpp has their titles and default currencies.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(CurShopType,
    E_SHOP_FRIEND, E_SHOP_VIP, E_SHOP_PVP, E_SHOP_LIFE, E_SHOP_GROUP, E_SHOP_GULIDGX, E_SHOP_MYSTICAL, E_SHOP_BLACKMAN,
    E_SHOP_SAFARI, E_SHOP_UNION, MAX);
// clang-format on
