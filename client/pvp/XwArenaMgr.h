// The arena, the UI "XwArena": what outlives its window.
#pragma once
#include "XwBaseUIMgr.h"

class XwArenaMgr : public XwBaseUIMgr {
public:
    XwArenaMgr();
    struct {
        int m_ArenaIntegral = 0;   // score
        int m_Dan = 0;             // rank, 1 to 8; 0 before the first reply
    } m_ArenaData;                 // before a fight, until the window asks again
    static void CloseHonorShop();  // a shop has closed that takes the arena's points: the window looks again

private:
    void OnInfo(const ArenaInfoSC& info);
};
