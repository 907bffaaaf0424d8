// The map of the current scene: whether it is complete, and which creatures live in its grass. Also reads the files of
// an older kind of map, which has objects in space instead of tiles. VnSpace shows such maps; the game's own world has
// none.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Maths.h"
#include "record_names.h"

class VnMapDataMgr {
public:
    static inline bool m_mapLoadComplete = false;  // set once the map is built, reset when the scene is cleared

    static std::vector<const XwLocalAppearPet*> GetMainPlayCollistionAppearPet(int grassAreaId);
    // One entry for each species that can still be met, whatever its level.
    static std::vector<const XwLocalAppearPet*> GetSpeciesInGrass(int grassAreaId);

    // ---- Maps with objects in space. Functions return zeros for anything that isn't in the file.
    static std::optional<VnLocalMap> ReadBpMapInfo(const std::string& mapName);
    static bool SaveVnMapData(const std::string& mapName, const VnLocalMap& map);  // returns false if writing failed
    static Vec3 GetBornPoint(const std::string& mapName);
    static Vec3 GetPortalSubPoint(const std::string& mapName, const std::string& portalName);  // arrival point
    static Vec2 GetMapCenter(const std::string& mapName);
    static Vec3 GetNpcQuickPos(int npcId, const std::string& mapName);  // one step in front of the NPC
};
