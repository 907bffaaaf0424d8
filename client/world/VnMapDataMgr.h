// The map of the world scene: whether it stands, and who lives in its grass.
#pragma once
#include <vector>

#include "record_names.h"

class VnMapDataMgr {
public:
    static inline bool m_mapLoadComplete = false;  // whoever builds the map says so; clearing the scene takes it back

    static std::vector<const XwLocalAppearPet*> GetMainPlayCollistionAppearPet(int grassAreaId);
    // One of each kind that can still be met, whatever its level.
    static std::vector<const XwLocalAppearPet*> GetKindsInGrass(int grassAreaId);
};
