// The treasure hunt that is under way: where something lies, and what happens there.
#pragma once
#include "XwSingleton.h"
#include "treasure_exploration.h"

class TreasureHunt : public XwSingleton<TreasureHunt> {
public:
    // 0 while none is under way.
    static int GetCurrTreasureAreaId();
    static int GetCurrTreasureEventId();
    static int GetCurrTreasurePointId();

    TreasureInfo m_treasureInfoData;  // as the server told it last
};
