// The places of the world, and where the player is.
#pragma once
#include "scene_time_weather_treasure.h"

class XwSceneDataMgr {
public:
    static const XwLocalVNAreaInfo* GetAreaInfo(int areaId);  // none: there is no such area

    // The field that a digging point lies in; none: there is no such point.
    static const XwLocalTreasureCntx::AreaInfo* GetTreasureArea(int pointId);

    static inline int playerDisplayCount = 20;  // how many other players the world shows
    // As the server told it last:
    static inline rec::List<int32_t> UnCatchPetList;      // creatures of a lure that are gone
    static inline rec::List<int32_t> MythicalAppearList;  // rare ones in the catching zone
};
