// A three-dimensional place. Creates the objects that the place's file lists, and its NPCs a few per frame.
// VnMapDataMgr reads the files.
//
//     const Ref<VnSpace> place = VnSpace::LoadVnMapDataFromPb("old_yard");  // null if there is no such place
#pragma once
#include "Component.h"
#include "editor_map.h"

class VnSpace : public Component {
public:
    static Ref<VnSpace> LoadVnMapDataFromPb(const std::string& mapName, const Ref<Object>& parent = {});
    const VnLocalMap& GetInfo() const { return m_localMapInfo; }

    Ref<Object> GetInteractiveObject(int id) const;  // null if there is none
    Vec3 GetPatrolPoint() const;                     // random point in one of the patrol areas
    void CreateCheckPointGrass(int areaId);          // tall grass; reuses that of other places
    void GiveBackGrass();
    // Returns the areas of grass within this distance of a position, each once.
    std::vector<GrassInfo> GetGrassAreaListByDist(Vec3 position, float radius) const;

    // Divides an outline with this number of corners into triangles, from both ends in turn. Returns three corners for
    // each triangle.
    static std::vector<int> DrawPlane(int corners);

    // Unused: never called, but part of the game's design.
    int GetNpcStopDir(int npcId) const;  // where they send the player: 0 nowhere, 1 left, 2 right, 3 up, 4 down

protected:
    void Destroyed() override { GiveBackGrass(); }

private:
    void Build();
    Routine LoadNpcInfo();

    VnLocalMap m_localMapInfo;
    Refs<Object> m_interactiveObjectList, m_patrolList, m_grassAreaList;
    Refs<Object> m_areaGrass[2];  // by kind
    XW_TEMPLATE(VnSpace, Component)
};
