// Summoning, the UI "XwLightTemple".
#pragma once
#include "XwBaseUIMgr.h"

class XwLightTempleMgr : public XwBaseUIMgr {
public:
    XwLightTempleMgr() : XwBaseUIMgr("XwLightTemple") {}
    bool m_isEggIntegral = false, m_isEggIntegralPet = false;  // the page it opens on
};
