// The tutorials, and which ones the player has done.
#pragma once
#include "XwConfig.h"

class XwTutorialDataMgr {
public:
    static const XwConfig<XwTutoriaContext> m_data;
    static void UpdateFinishedList(const GuideInfoSC& finished);
};
