// The challenge hall, the UI "XwEnterWinPVE", and the raid of the four masters.
#pragma once
#include <string>

#include "XwBaseUIMgr.h"
#include "story_levels_sweeps.h"

class XwActivityMgr : public XwBaseUIMgr {
public:
    XwActivityMgr() : XwBaseUIMgr("XwEnterWinPVE") {}
    void GoPveGame(const std::string& title, int openStyle);  // opens a mode

    GetQuadrelRaidInfoSC m_DragonDate1;  // the raid, as the server told it last
};
