// The places of the world, and where the player is.
#pragma once
#include "scene_time_weather_treasure.h"

class XwSceneDataMgr {
public:
    // The field that a digging point lies in; none: there is no such point.
    static const XwLocalTreasureCntx::AreaInfo* GetTreasureArea(int pointId);
};
