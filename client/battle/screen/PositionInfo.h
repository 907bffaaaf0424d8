// A creature and its position in a line-up.
#pragma once
#include "CardPtr.h"

struct PositionInfo {
    int v_Index = 0;  // from 0
    int64_t v_CardID = 0;
    CardPtr v_Card;
};
