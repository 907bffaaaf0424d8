// The world map.
#pragma once
#include "XwConfig.h"

class WorldMapWindow {
public:
    static const XwConfig<XwWorldMapItemInfo> m_staMapItemInfos;  // where the areas lie on it
    static void Create(int areaId);  // 0: where the player is
    static void Close();
};
