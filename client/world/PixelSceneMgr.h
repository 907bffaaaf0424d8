// Builds what stands on the tile maps: the ground, ways out, barriers, things to gather, grass, people. One stands in
// the scene Map.
//
// What a figure can step on or meet is an object with a KitArea, known by its tag (XwTagLayer.h) and named by its id:
//     Portal "110600001_110600003_01"    GrassArea "301", with a Grass or GrassGround for each tile
//     Tree (a barrier) "110600301"       InteractiveObject, TreasureArea, Dialogue "Dialogue_1"
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Component.h"
#include "PixelSceneDataMgr.h"

struct RspMsgCntx;

class PixelSceneMgr : public Component {
public:
    static inline Ref<PixelSceneMgr> Instance;  // none outside the world

    bool IsMapLoadedFin() const { return m_loadMapFin; }
    Ref<Object> GetMapGo() const;                                               // the present map
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;                           // on any of the loaded maps
    Ref<Object> GetGatherItemGo(const std::string& mapId, int gatherId) const;  // none unless its map is shown
    const rec::List<PixelMapObjectInfo>& F_GetGridModeByMapId(const std::string& mapId) const;  // where pick-ups lie
    void ActiveGatherItemByMainTask();  // shows those that the main task asks for
    void ActiveNightItemByMainTask(bool active);
    void UpdataTreasureCollider();                  // who stands in a digging field enters it again
    static void CreateTrigGrassEff(Vec3 position);  // rustling

    static float GetStep();  // how far a figure goes in a frame, for each unit of its speed

protected:
    void Created() override;
    void Destroyed() override;

private:
    // All of one map.
    struct MapObjects {
        Ref<Object> root;
        std::shared_ptr<PixelMapContext> data;
        std::vector<std::shared_ptr<XwSceneNpcInfo>> npcs;
        Refs<Object> barriers, gatherItems, nightItems, treasureAreas;
    };
    void LoadMapDataFin(const std::string& mapId, int switchType, int bornPointType);
    void CreateAllMapsGo();
    static void CreatePortals(MapObjects& map);
    static void CreateBarriers(MapObjects& map);
    static void CreateGatherItems(MapObjects& map);
    static void CreateNightItems(MapObjects& map);
    static void CreateTreasureItems(MapObjects& map);
    static void CreateGrases(MapObjects& map);
    static void CreateDialogue(MapObjects& map);
    static void CreateNpces(MapObjects& map);
    void ActiveMapGo();
    void HandleTimeRefresh(int hour, int minute);
    void OnTreasure(const RspMsgCntx& reply);
    void UnlockBarrierSucc(const XwLocalBarrierInfo& barrier);
    Routine DoUnlockBarrier(const XwLocalBarrierInfo* barrier);

    std::map<std::string, MapObjects> m_maps;  // by map id
    std::string m_currMapId;
    bool m_loadMapFin = false;

    XW_TEMPLATE(PixelSceneMgr, Component)
};
