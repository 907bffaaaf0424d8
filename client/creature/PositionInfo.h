// A creature and its position in a line-up.
#pragma once
#include "CardPtr.h"

struct PositionInfo {
    int v_Index = 0;  // from 0
    CreatureId v_CardID;
    CardPtr v_Card;
};
