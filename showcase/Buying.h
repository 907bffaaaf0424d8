// Buys goods for real money, as if the payment provider had confirmed the payment.
#pragma once
#include "Driver.h"

void Buy(Driver& game, int goodsId);
