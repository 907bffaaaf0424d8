// Payments, as if they worked.
#pragma once
#include "Driver.h"

void OpenPayments(Driver& game);      // shows offers for real money
void Buy(Driver& game, int goodsId);  // confirms the payment at once
