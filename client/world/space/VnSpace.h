// A place in space: what its file names becomes objects, and people come one after the other. VnMapDataMgr has the
// files.
//
//     const Ref<VnSpace> place = VnSpace::LoadVnMapDataFromPb("old_yard");  // none: there is no such place
#pragma once
#include "Component.h"
#include "editor_map.h"

class VnSpace : public Component {
public:
    static Ref<VnSpace> LoadVnMapDataFromPb(const std::string& mapName, const Ref<Object>& parent = {});
    const VnLocalMap& GetInfo() const { return m_localMapInfo; }

    int GetNpcStopDir(int npcId) const;              // where he sends one back: 0 nowhere, else left, right, up, down
    Ref<Object> GetInteractiveObject(int id) const;  // or none
    Vec3 GetPatrolPoint() const;                     // somewhere on the ground of one of the patrols
    void CreateCheckPointGrass(int areaId);          // high grass, out of what other places have given back
    void GiveBackGrass();
    // Which grasses lie within a distance of a point, each once.
    std::vector<GrassInfo> GetGrassAreaListByDist(Vec3 position, float radius) const;

    // The corners of the triangles that fill an outline: from both of its ends in turn.
    static std::vector<int> DrawPlane(int corners);

protected:
    void Destroyed() override { GiveBackGrass(); }

private:
    void Build();
    Routine LoadNpcInfo();

    VnLocalMap m_localMapInfo;
    Refs<Object> m_interactiveObjectList, m_patrolList, m_grassAreaList;
    Refs<Object> m_areaGrass[2];  // by their kind
    XW_TEMPLATE(VnSpace, Component)
};
