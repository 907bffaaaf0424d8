// The current treasure hunt: where the treasure lies, and what happens there.
#pragma once
#include "XwSingleton.h"
#include "treasure_hunt.h"

class TreasureHunt : public XwSingleton<TreasureHunt> {
public:
    // These return 0 if there is no current hunt.
    static int GetCurrTreasureAreaId();
    static int GetCurrTreasureEventId();
    static int GetCurrTreasurePointId();

    TreasureInfo m_treasureInfoData;  // as last sent by the server
};
