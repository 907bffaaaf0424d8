#include "VnSpace.h"

#include "KitArea.h"
#include "KitQuad.h"
#include "Painter.h"
#include "RandomStream.h"
#include "SceneScan.h"
#include "Template.h"
#include "VnMapDataMgr.h"
#include "XwAvatarMgr.h"
#include "XwObjectPoolMgr.h"
#include "XwSceneDataMgr.h"
#include "XwTagLayer.h"
#include "XwUtils.h"
#include "incense_lures.h"

XW_COMPONENT(VnSpace)

namespace {

constexpr Vec3 TILE_ORIGIN(500, 0, 500);  // origin of the positions in the files
constexpr ObjectPoolType GRASS[] = {ObjectPoolType::Grass1, ObjectPoolType::Grass2};
constexpr const char* GRASS_LOOKS[] = {"SpriteAnimations/CaoChong_01", "SpriteAnimations/CaoChong_02"};

Vec3 Read(const std::string& text) { return XwUtils::ParseVector3(text); }
Vec3 Read(const rec::Maybe<PbVector3>& record) { return record ? XwUtils::ParseVector3(*record) : Vec3(); }

// An object of a place, from any of the lists in its file.
struct Placed {
    std::string name;
    const char* tag;
    Vec3 at, angles, scale{1, 1, 1};
    Vec3 center, size;  // of the area that detects figures; none without a size
    float radius = 0;   // if set, the area is round
    std::string look = "VnMaps/Place";
};
Ref<Object> Put(const Placed& thing, Object& parent) {
    const Ref<Object> object = Make(thing.look, &parent);
    if (!object) return {};
    object->SetName(thing.name);
    object->SetTag(thing.tag);
    object->SetLocalPosition(thing.at);
    object->SetLocalAngles(thing.angles);
    object->SetLocalScale(thing.scale == Vec3() ? Vec3(1, 1, 1) : thing.scale);
    if (thing.size == Vec3() && thing.radius <= 0) return object;
    const Ref<KitArea> area = Make("VnMaps/Area", object)->Get<KitArea>();
    area->GetObject().SetTag(thing.tag);
    thing.radius > 0 ? area->SetRadius(thing.radius) : area->SetBox(thing.center, thing.size);
    return object;
}
template <class Row, class Make>
Refs<Object> PutAll(const rec::List<Row>& rows, Object& parent, Make make) {
    Refs<Object> all;
    for (const Row& row : rows)
        if (const Ref<Object> object = Put(make(row), parent)) all.push_back(object);
    return all;
}
Placed Trigger(const VnMapAreaTriggerInfo& row, const char* tag) {
    return {row.m_areaId,
            tag,
            Read(row.m_localPosition),
            Read(row.m_localEulerAngle),
            Read(row.m_localScale),
            Read(row.m_colliderCenter),
            Read(row.m_colliderSize)};
}

}  // namespace

// Draws the ground of a part of the place in its own colour.
class VnOutline : public KitVisual {
public:
    std::vector<Vec3> points;
    Color color;

protected:
    void Draw(Painter& painter) override {
        static const ImagePtr white = KitQuad::LoadAsset("Common/white");
        if (!painter.space || points.size() < 3) return;
        const std::vector<int> corners = VnSpace::DrawPlane(int(points.size()));
        for (size_t i = 0; i < corners.size(); i += 3) {
            const auto at = [&](size_t n) { return painter.place * points[size_t(corners[i + n])]; };
            painter.space->Quad(white, {at(0), at(1), at(2), at(2)}, {0, 0, 1, 1}, color, order);
        }
    }
    XW_TEMPLATE(VnOutline, KitVisual, color)
};
XW_COMPONENT(VnOutline)

std::vector<int> VnSpace::DrawPlane(int corners) {
    std::vector<int> triangles;
    for (int low = 0, high = corners - 1, step = 1; step <= corners - 2; ++step)
        if (step % 2) {
            triangles.insert(triangles.end(), {low, low + 1, high});
            ++low;
        } else {
            triangles.insert(triangles.end(), {low, high - 1, high});
            --high;
        }
    return triangles;
}

Ref<VnSpace> VnSpace::LoadVnMapDataFromPb(const std::string& mapName, const Ref<Object>& parent) {
    std::optional<VnLocalMap> map = VnMapDataMgr::ReadBpMapInfo(mapName);
    const Ref<Object> root = map ? Make("VnMaps/Map", parent) : Ref<Object>();
    if (!root) return {};
    const Ref<VnSpace> place = root->Get<VnSpace>();
    place->m_localMapInfo = std::move(*map);
    place->Build();
    return place;
}

void VnSpace::Build() {
    using namespace XwTagLayer;
    const VnLocalMap& map = m_localMapInfo;
    Object& root = GetObject();
    std::vector<SceneScan::MapTileData> tiles;
    for (const VnLocalMapTileData& tile : map.m_mapDataList)
        tiles.push_back({tile.m_name, Read(tile.m_localPostion) - TILE_ORIGIN, Read(tile.m_localScale),
                         Read(tile.m_localEulerAngle)});
    root.Get<SceneScan>()->Begin(std::move(tiles));

    m_grassAreaList = PutAll(map.m_grassAreaInfoList, root, [](const VnMapGrassAreaInfo& row) {
        return Placed{std::to_string(row.m_id),  GrassArea,
                      Read(row.m_localPosition), Read(row.m_localEulerAngle),
                      Read(row.m_localScale),    XwUtils::ParseVector2(row.m_colliderCenter),
                      Read(row.m_colliderSize)};
    });
    PutAll(map.m_areaTriggerList, root, [](const auto& row) { return Trigger(row, AreaTrigger); });
    m_interactiveObjectList =
        PutAll(map.m_InteractiveObjectList, root, [](const auto& row) { return Trigger(row, InteractiveObject); });
    PutAll(map.m_GrassAreaTriggerList, root, [](const VnLocalMapTileData& row) {
        return Placed{
            .name = row.m_name, .tag = GrassAreaTrigger, .at = Read(row.m_localPostion), .radius = float(row.m_radius)};
    });
    PutAll(map.m_portalList, root, [](const VnMapPortalInfo& row) {
        return Placed{.name = row.m_portalName,
                      .tag = PortalTag,
                      .at = Read(row.m_localPosition),
                      .angles = Read(row.m_localEulerAngle),
                      .scale = Read(row.m_localScale),
                      .size = Read(row.m_colliderSize),
                      .look = "Effects/Common/VN_Eff_SceneEff_Portal"};
    });
    PutAll(map.m_effectList, root, [](const VnMapEffectInfo& row) {
        return Placed{.name = row.m_name,
                      .tag = SceneEffectTag,
                      .at = Read(row.m_localPosition),
                      .angles = Read(row.m_localEulerAngle),
                      .look = "Effects/Maps/" + row.m_name};
    });
    PutAll(map.m_airWallList, root, [](const VnMapAirWallInfo& row) {
        return Placed{.name = "AirWall",
                      .tag = AirWallTag,
                      .at = Read(row.m_localPosition),
                      .angles = Read(row.m_localEulerAngle),
                      .center = Read(row.m_colliderCenter),
                      .size = Read(row.m_colliderSize)};
    });
    PutAll(map.m_fishList, root, [](const VnMapFishInfo& row) {
        return Placed{.name = "Fish",
                      .tag = FishTag,
                      .at = Read(row.m_localPosition),
                      .angles = Read(row.m_localEulerAngle),
                      .size = Read(row.m_colliderSize)};
    });
    m_patrolList = PutAll(map.m_patrolList, root, [&](const VnMapPatrolPointInfo& row) {
        return Placed{.name = "PatrolPoint_" + std::to_string(&row - &map.m_patrolList[0]),
                      .tag = PatrolTag,
                      .at = Read(row.m_localPosition),
                      .scale = Read(row.m_colliderSize),
                      .size = {1, 1, 1}};
    });
    for (const XwLoaclAreaInfo& area : map.m_AreasList) {
        const Ref<VnOutline> ground = Make("VnMaps/Outline", &root)->Get<VnOutline>();
        ground->GetObject().SetId(area.m_AreaId);
        for (const PbVector2& point : area.m_PointList) ground->points.push_back({point.x, 0, point.y});
    }
    StartRoutine(&VnSpace::LoadNpcInfo);
}

Routine VnSpace::LoadNpcInfo() {
    constexpr size_t PEOPLE_PER_FRAME = 3;
    for (size_t i = 0; i < m_localMapInfo.m_mapNpcList.size(); ++i) {
        const VnMapNpcInfo& row = m_localMapInfo.m_mapNpcList[i];
        const auto who = XwSceneDataMgr::GetNpcInfo(row.m_npcId);
        if (!who) continue;
        const Ref<Object> place = Put(
            {std::to_string(row.m_npcId), XwTagLayer::NpcTag, Read(row.m_localPosition), Read(row.m_localEulerAngle),
             Read(row.m_localScale), Read(row.m_colliderCenter), Read(row.m_colliderSize)},
            GetObject());
        XwAvatarMgr::CreateAppearence(who->m_NpcResName, place);
        if (i && i % PEOPLE_PER_FRAME == 0) co_await NextFrame();
    }
}

int VnSpace::GetNpcStopDir(int npcId) const {
    const auto row = std::ranges::find(m_localMapInfo.m_mapNpcList, npcId, &VnMapNpcInfo::m_npcId);
    return row == m_localMapInfo.m_mapNpcList.end() ? 0 : row->m_stopDir;
}

Ref<Object> VnSpace::GetInteractiveObject(int id) const {
    const auto found = std::ranges::find_if(m_interactiveObjectList, [&](const Ref<Object>& object) {
        return object && object->GetName() == std::to_string(id);
    });
    return found == m_interactiveObjectList.end() ? Ref<Object>() : *found;
}

Vec3 VnSpace::GetPatrolPoint() const {
    static RandomStream dice(int(Time::Real() * 1000));
    if (m_patrolList.empty()) return GetObject().GetPosition();
    const Ref<Object>& patrol = m_patrolList[size_t(dice.Range(0, int(m_patrolList.size())))];
    return patrol->ToWorld({dice.Range(-0.5f, 0.5f), 0, dice.Range(-0.5f, 0.5f)});
}

std::vector<GrassInfo> VnSpace::GetGrassAreaListByDist(Vec3 position, float radius) const {
    const Ref<Object> probe = Make("VnMaps/Area");
    probe->SetPosition(position);
    const Ref<KitArea> reach = probe->Get<KitArea>();
    reach->SetRadius(radius);
    std::vector<GrassInfo> near;
    for (const Ref<Object>& grass : m_grassAreaList) {
        const Ref<KitArea> area = grass ? grass->GetBelow<KitArea>() : Ref<KitArea>();
        if (!area || !reach->Touches(*area)) continue;
        const int id = XwUtils::ParseInt(grass->GetName());
        if (std::ranges::count(near, id, &GrassInfo::grassId)) continue;
        near.push_back({.grassId = id, .distance = int(Distance(area->GetMiddle(), position))});
    }
    Destroy(probe);
    return near;
}

void VnSpace::CreateCheckPointGrass(int areaId) {
    const auto row = std::ranges::find(m_localMapInfo.m_mapAreaGrassList, areaId, &VnMapAreaGrasses::m_areaId);
    if (row == m_localMapInfo.m_mapAreaGrassList.end()) return;
    for (const VnLocalMapTileData& tile : row->m_grassList) {
        const size_t kind = tile.m_name == "CaoChong_01" ? 0 : 1;
        Ref<Object> grass = XwObjectPoolMgr::GetObject(GRASS[kind]);
        if (!grass) grass = Make(GRASS_LOOKS[kind]);
        if (!grass) return;
        grass->SetParent(&GetObject(), false);
        grass->SetName(tile.m_name);
        grass->SetLocalPosition(Read(tile.m_localPostion));
        grass->SetAngles(Read(tile.m_localEulerAngle));
        grass->SetLocalScale(0.8f);
        m_areaGrass[kind].push_back(grass);
    }
}

void VnSpace::GiveBackGrass() {
    for (size_t kind = 0; kind < std::size(GRASS); ++kind)
        XwObjectPoolMgr::SaveObject(GRASS[kind], std::exchange(m_areaGrass[kind], {}));
}
