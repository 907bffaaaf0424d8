// Builds what stands on the tile maps: the ground, ways out, barriers, things to gather, grass, people. One stands in
// the scene Map.
#pragma once
#include <map>

#include "Component.h"
#include "PixelSceneDataMgr.h"

struct RspMsgCntx;

class PixelSceneMgr : public Component {
public:
    static inline Ref<PixelSceneMgr> Instance;  // none outside the world

    bool IsMapLoadedFin() const { return m_loadMapFin; }
    Ref<Object> GetMapGo() const;  // the present map
    const std::vector<std::shared_ptr<XwSceneNpcInfo>>& GetNpcList(const std::string& mapId) const;
    XwSceneNpcInfo* GetSceneNpcInfo(int npcId) const;                           // on any of the loaded maps
    Ref<Object> GetGatherItemGo(const std::string& mapId, int gatherId) const;  // none unless its map is shown
    const rec::List<PixelMapObjectInfo>& F_GetGridModeByMapId(const std::string& mapId) const;  // where pick-ups lie
    void ActiveGatherItemByMainTask();  // shows those that the main task asks for
    void ActiveNightItemByMainTask(bool active);
    void UpdataTreasureCollider();                  // who stands in a digging field enters it again
    static void CreateTrigGrassEff(Vec3 position);  // rustling

    // How far a figure goes in a frame, for each unit of its speed; follows the frame rate.
    static constexpr float CST_DEFAULT_MOVE_SPEED = 0.0225f;
    static inline float m_characterMoveSpeedPerFrame = CST_DEFAULT_MOVE_SPEED;
    static void ProcessMoveSpeedByFrame();

protected:
    void Created() override;
    void Destroyed() override;

private:
    // All of one map. Its objects carry their ids as names.
    struct MapObjects {
        Ref<Object> root;
        std::shared_ptr<PixelMapContext> data;
        std::vector<std::shared_ptr<XwSceneNpcInfo>> npcs;
        Refs<Object> barriers, gatherItems, nightItems, treasureAreas;
    };
    void LoadMapDataFin(const std::string& mapId, int switchType, int bornPointType);
    void CreateAllMapsGo();
    void ActiveMapGo(const std::string& mapId, int switchType, int bornPointType);
    void CreatePortals(MapObjects& map);
    void CreateBarriers(MapObjects& map);
    void CreateGatherItems(MapObjects& map);
    void CreateNightItems(MapObjects& map);
    void CreateTreasureItems(MapObjects& map);
    void CreateGrases(MapObjects& map);
    void CreateDialogue(MapObjects& map);
    void CreateNpces(MapObjects& map);
    void HandleTimeRefresh(int hour, int minute);
    void OnTreasure(const RspMsgCntx& reply);
    void UnlockBarrierSucc(const XwLocalBarrierInfo& barrier);
    Routine DoUnlockBarrier(const XwLocalBarrierInfo* barrier);

    std::map<std::string, MapObjects> m_maps;  // by map id
    std::string m_currMapId;
    bool m_loadMapFin = false;

    XW_TEMPLATE(PixelSceneMgr, Component)
};
