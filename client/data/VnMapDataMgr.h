// The map of the world scene: whether it stands, and who lives in its grass. And the files of places in space, an older
// form of map: objects instead of tiles. VnSpace shows one; the valley has none.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Maths.h"
#include "record_names.h"

class VnMapDataMgr {
public:
    static inline bool m_mapLoadComplete = false;  // whoever builds the map says so; clearing the scene takes it back

    static std::vector<const XwLocalAppearPet*> GetMainPlayCollistionAppearPet(int grassAreaId);
    // One of each kind that can still be met, whatever its level.
    static std::vector<const XwLocalAppearPet*> GetKindsInGrass(int grassAreaId);

    // ---- Places in space. What isn't in their file is zero.
    static std::optional<VnLocalMap> ReadBpMapInfo(const std::string& mapName);
    static bool SaveVnMapData(const std::string& mapName, const VnLocalMap& map);  // false: it couldn't be written
    static Vec3 GetBornPoint(const std::string& mapName);
    static Vec3 GetPortalSubPoint(const std::string& mapName, const std::string& portalName);  // where one comes out
    static Vec2 GetMapCenter(const std::string& mapName);
    static Vec3 GetNpcQuickPos(int npcId, const std::string& mapName);  // a step in front of him
};
