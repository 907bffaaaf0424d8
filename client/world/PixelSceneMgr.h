// Creates the objects on the tile maps: ground, portals, barriers, items to gather, grass, NPCs. The scene Map has one
// instance.
//
// Everything that a figure can step on or touch is an object with a KitArea. Its tag (XwTagLayer.h) is its kind, and
// its name contains its id:
//     Portal "110600001_110600003_01"    GrassArea "301", with a Grass or GrassGround for each tile
//     Tree (a barrier) "110600301"       InteractiveObject, TreasureArea, Dialogue "1"
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Component.h"
#include "PixelSceneDataMgr.h"
#include "RowPtr.h"

struct RspMsgCntx;

class PixelSceneMgr : public Component {
public:
    static inline Ref<PixelSceneMgr> Instance;  // null outside the world

    bool IsMapLoadedFin() const { return m_loadMapFin; }
    Ref<Object> GetMapGo() const;                                               // root of the current map
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;                           // on any of the loaded maps; else null
    Ref<Object> GetGatherItemGo(const std::string& mapId, int gatherId) const;  // nearest; null unless its map is shown
    const rec::List<PixelMapObjectInfo>& F_GetGridModeByMapId(const std::string& mapId) const;  // items to pick up
    void ActiveGatherItemByMainTask();  // shows only the items that the main task requires
    void ActiveNightItemByMainTask(bool active);
    void UpdataTreasureCollider();                  // makes a player who stands in a digging field enter it again
    static void CreateTrigGrassEff(Vec3 position);  // shows rustling grass

    // ---- Bells: to choose the first creature from, and those of a nap pavilion
    void CreateSelectBall();
    void ClearSelectBall();
    void CreatePetCenterBall(Vec3 counter);
    void ClearPetCenterBall();

    static float GetStep();  // distance per frame for a speed of 1, if frames come at the chosen rate

protected:
    void Created() override;
    void Destroyed() override;

private:
    // The objects of one map.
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
    void ShowWeather();
    static void PlayAmbience();
    void OnTreasure(const RspMsgCntx& reply);
    void UnlockBarrierSucc(const XwLocalBarrierInfo& barrier);
    Routine DoUnlockBarrier(RowPtr<XwLocalBarrierInfo> barrier);
    Routine CreateThreeBall();
    Routine _CreatePetCenterBalls(Vec3 counter);

    std::map<std::string, MapObjects> m_maps;  // by map id
    std::string m_currMapId;
    bool m_loadMapFin = false;
    Refs<Object> mTaskBallList, mPetCenterBallList;

    XW_TEMPLATE(PixelSceneMgr, Component)
};
