// The arena, the UI "XwArena".
#pragma once
#include "XwBaseUIMgr.h"

class XwArenaMgr : public XwBaseUIMgr {
public:
    XwArenaMgr() : XwBaseUIMgr("XwArena") {}
    struct {
        int m_ArenaIntegral = 0;  // score
        int m_Dan = 0;            // rank, 1 to 8; 0 before the first reply
    } m_ArenaData;
};
