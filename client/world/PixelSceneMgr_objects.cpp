// Creates the objects of the maps. The template Maps/<id> is the picture of a map.
#include <cmath>

#include "KitArea.h"
#include "KitQuad.h"
#include "Log.h"
#include "PixelSceneMgr.h"
#include "SceneView.h"
#include "Template.h"
#include "XwCharacterControllerMgr.h"
#include "XwSceneDataMgr.h"
#include "XwTagLayer.h"
#include "XwTaskController.h"

namespace {

constexpr float THIN = 0.03f;          // in tiles, so that only the middle of a portal triggers it
constexpr float BARRIER_REACH = 0.6f;  // in tiles, so that it reaches players on the tiles beside it

Object& Add(const Ref<Object>& map, const std::string& name, const char* tag, Vec3 place) {
    Object& object = Object::Create(name, map);
    object.SetTag(tag);
    object.SetLocalPosition(place);
    return object;
}
Object& Add(const Ref<Object>& map, int id, const char* tag, Vec3 place) {
    Object& object = Add(map, "", tag, place);
    object.SetId(id);
    return object;
}
Vec3 InTile(const PixelMapObjectInfo& info) { return PixelSceneDataMgr::GetTilePosition(info.m_row, info.m_col); }
Vec3 InMiddle(const PixelMapObjectInfo& info) { return {info.m_x, info.m_y}; }

// Adds the rectangle that the map's record describes.
Object& AddField(const Ref<Object>& map, const PixelMapObjectInfo& info, const char* tag) {
    Object& field = Add(map, info.m_id, tag, InMiddle(info));
    field.Add<KitArea>().SetBox({}, {info.m_width, info.m_height, 1});
    return field;
}

// Draws the object in front of everything in the rows above.
void SetDrawOrder(Object& object, int row) {
    for (const auto& picture : object.GetAllBelow<KitVisual>(true))
        picture->SetOrder(row * 10 + PixelSceneDataMgr::CST_CHARACTER_ORDER_MIN);
}

}  // namespace

void PixelSceneMgr::CreateAllMapsGo() {
    for (auto& [id, map] : m_maps) Destroy(map.root);
    m_maps.clear();
    for (const auto& data : PixelSceneDataMgr::Instance->GetAllMapContext()) {
        const std::string id = std::to_string(data->m_id);
        MapObjects& map = m_maps[id];
        map.data = data;
        map.root = Make("Maps/" + id);
        if (!map.root) map.root = Object::Create(id);  // the map still works without its picture
        map.root->SetParent(GetObject());
        SetLayer(map.root, XwTagLayer::Layer_Map);  // drawn by XwAreaMapView
        CreatePortals(map);
        CreateBarriers(map);
        CreateGatherItems(map);
        CreateNightItems(map);
        CreateTreasureItems(map);
        CreateGrases(map);
        CreateDialogue(map);
        CreateNpces(map);
    }
}

void PixelSceneMgr::CreatePortals(MapObjects& map) {
    for (const PixelMapObjectInfo& info : map.data->m_portalInfoList) {
        const std::string name = PixelSceneDataMgr::GetPortalName(info);
        const auto portal = XwSceneDataMgr::GetAreaPortalInfo(name);
        if (!portal) continue;
        const bool across = info.m_width >= info.m_height;
        const int count = std::max(1, int(std::nearbyint(std::max(info.m_width, info.m_height))));
        const Vec2 size = count == 1 ? Vec2{THIN, THIN} : across ? Vec2{info.m_width, THIN} : Vec2{THIN, info.m_height};
        Object& object = Add(map.root, name, XwTagLayer::PortalTag, InMiddle(info));
        object.Add<KitArea>().SetBox({}, {size.x, size.y, 3});
        for (int i = 0; i < count; ++i) {
            const float along = float(i) + float(1 - count) * 0.5f;
            if (const auto effect = Make("Effects/Common/" + portal->m_PortalResName, object))
                effect->SetLocalPosition(across ? Vec3(along, 0) : Vec3(0, along));
        }
    }
}

void PixelSceneMgr::CreateBarriers(MapObjects& map) {
    const auto& tiles = map.data->m_barrierInfoList;
    for (size_t i = 0; i < tiles.size(); ++i) {
        const PixelMapObjectInfo& info = tiles[i];
        const auto barrier = XwSceneDataMgr::GetBarrierInfo(info.m_id);
        if (!barrier) {
            Log::Error("表里边不存在这个障碍物: " + std::to_string(info.m_id));
            continue;
        }
        Object& object = Add(map.root, info.m_id, XwTagLayer::BarrierTag, InTile(info));
        object.Add<KitArea>().SetRadius(BARRIER_REACH);
        const bool isLast = i + 1 == tiles.size() || tiles[i + 1].m_id != info.m_id;
        if (isLast) Make("Prefabs/Item/" + barrier->m_resName, object);  // a single picture covers all its tiles
        SetDrawOrder(object, info.m_row);
        map.barriers.push_back(object);
    }
}

void PixelSceneMgr::CreateGatherItems(MapObjects& map) {
    for (const PixelMapObjectInfo& info : map.data->m_gatherItemInfoList) {
        Object& object = Add(map.root, info.m_id, XwTagLayer::InteractiveObject, InTile(info));
        object.Add<KitArea>();
        if (const Ref<Object> thing = Make("Effects/Common/VN_Eff_sence_box01", object))
            thing->Get<KitQuad>()->Load("World/" + std::to_string(info.m_id));
        SetDrawOrder(object, info.m_row);
        map.gatherItems.push_back(object);
    }
}

void PixelSceneMgr::CreateNightItems(MapObjects& map) {
    for (const PixelMapObjectInfo& info : map.data->m_nightObjList)
        if (const Ref<Object> object = Make("Effects/Common/" + info.m_name, map.root)) {
            object->SetLocalPosition(InMiddle(info));
            map.nightItems.push_back(object);
        }
}

void PixelSceneMgr::CreateTreasureItems(MapObjects& map) {
    for (const PixelMapTreasureAreaInfo& area : map.data->m_treasureInfoList)
        if (const auto& info = area.m_areaInfo)
            map.treasureAreas.push_back(AddField(map.root, *info, XwTagLayer::TreasureArea));
}

void PixelSceneMgr::CreateGrases(MapObjects& map) {
    for (const PixelMapGrassAreaInfo& area : map.data->m_grassAreaInfoList) {
        if (!area.m_grassAreaInfo) continue;
        const PixelMapObjectInfo& info = *area.m_grassAreaInfo;
        AddField(map.root, info, XwTagLayer::GrassArea);
        for (const PixelMapTileBaseInfo& tile : area.m_grassInfoList) {
            // Creatures also appear on bare ground, but it doesn't rustle.
            const char* tag = tile.m_value != 0 ? XwTagLayer::GrassGroundTag : XwTagLayer::GrassTag;
            Add(map.root, info.m_id, tag, PixelSceneDataMgr::GetTilePosition(tile.m_row, tile.m_col)).Add<KitArea>();
        }
    }
}

void PixelSceneMgr::CreateDialogue(MapObjects& map) {
    for (const PixelMapObjectInfo& info : map.data->m_DialogueList) AddField(map.root, info, XwTagLayer::Dialogue);
}

void PixelSceneMgr::CreateNpces(MapObjects& map) {
    for (const PixelMapNpcInfo& place : map.data->m_npcInfoList) {
        const int id = place.m_npcInfo ? place.m_npcInfo->m_id : 0;
        const auto npc = XwSceneDataMgr::GetNpcInfo(id);
        if (!npc) {
            Log::Error("找不到NPC信息: ID=" + std::to_string(id));
            continue;
        }
        const auto tasks = std::make_shared<std::vector<TaskData>>(XwTaskController::GetTaskDataByNpc(id));
        const auto figure = XwCharacterControllerMgr::CreateNpcEntity(place, map.root, tasks);
        map.npcs.push_back(std::make_shared<XwSceneNpcInfo>(*npc, figure, tasks));
    }
}
