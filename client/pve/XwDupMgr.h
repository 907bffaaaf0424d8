// The team dungeon that the player is in.
#pragma once
#include "Ref.h"

class XwDupMgr {
public:
    static bool IsIn();  // one is under way
    static bool GetChangeFormationState();  // the other one arranges the creatures now
    static void RequestBattle(int npcId);
};
