// The map of the world scene: whether it stands, and who lives in its grass.
#pragma once
#include <vector>

#include "Maths.h"
#include "geometry.h"
#include "incense_lures.h"

class VnMapDataMgr {
public:
    static inline bool m_mapLoadComplete = false;  // whoever builds the map says so; clearing the scene takes it back

    static std::vector<const XwLocalAppearPet*> GetMainPlayCollistionAppearPet(int grassAreaId);
    static rec::List<IncensePet> GetMainPlayerCollistionGrassPetList(int grassAreaId);

    static Vec3 PbVector3ToVector3(const PbVector3& vector) { return {vector.x, vector.y, vector.z}; }
    static Vec3 PbVector3ToVector3(const rec::Maybe<PbVector3>& vector) {
        return vector ? PbVector3ToVector3(*vector) : Vec3();
    }
    static PbVector3 Vector3ToPbVector3(Vec3 vector) { return {.x = vector.x, .y = vector.y, .z = vector.z}; }
};
