// A place that one can go to at once, as the maps show it.
#pragma once
#include "Maths.h"
#include "worlds_areas.h"

struct XwTransmitInfo {
    explicit XwTransmitInfo(const XwLocalVNAreaInfo& checkPointInfo, bool isWorld);

    Vec3 GetCreatePoint() const;    // on the map's picture
    Vec3 GetTransmitPoint() const;  // column, row, PXDirection

    const XwLocalVNAreaInfo& checkPointInfo;
    bool isWorld;  // on the picture of the whole world
    bool isOpen;
};
