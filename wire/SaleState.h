// Whether a house in the home land can be bought: `saleState`.
#pragma once
#include "Enum.h"

XW_ENUM(SaleState, NOT_YET, FOR_SALE, SOLD);
