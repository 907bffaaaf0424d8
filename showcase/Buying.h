// Goods for money, as if whoever takes the payments had said that they are paid.
#pragma once
#include "Driver.h"

void Buy(Driver& game, int goodsId);
