// The map of the world scene.
#pragma once

class VnMapDataMgr {
public:
    static inline bool m_mapLoadComplete = false;  // whoever builds the map says so; clearing the scene takes it back
};
