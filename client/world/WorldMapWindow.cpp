#include "WorldMapWindow.h"

#include "GameTimeMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PropertyItem.h"
#include "ResourceMgr.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "area_tables.h"
#include "item_tables.h"
#include "world_map.h"

const XwConfig<XwWorldMapItemInfo> WorldMapWindow::m_staMapItemInfos("/Xml/MapsPb/WorldMap.pb");
XW_COMPONENT(WorldMapWindow)

namespace {

constexpr XwWindowID WINDOW = XwWindowID::E_WINDOW_ID_WORLD_MAP_WINDOW;
enum AreaType { TOWN, FIELD };

bool IsOpen(int areaId) { return XwSceneDataMgr::GetLockPoint(areaId); }
Ref<KitLabel> LabelOf(Object& row, const char* name) { return row.Find(name)->Get<KitLabel>(); }
// The area that is selected when the player is somewhere that the map doesn't show.
int GetFirstTown() { return XwUtils::ParseInt(Text("WORLD_MAP_DEFAULT_AREA_ID")); }

// Wild creatures live in fields only. Returns the open field that is nearest to the player.
int FindField() {
    const int here = PetHomeLandSysMgr::GetSceneOutside();
    const auto& points = WorldMapWindow::m_staMapItemInfos->ItemInfoList;
    const auto placeOf = [&](int area) {
        const auto point = std::ranges::find(points, area, &XwWorldMapItemInfo::XwMapItemInfo::AreaId);
        return point != points.end() && point->Pos ? std::optional(Vec2{point->Pos->x, point->Pos->y}) : std::nullopt;
    };
    const auto area = XwSceneDataMgr::GetAreaInfo(here);
    std::optional<Vec2> start = placeOf(here);
    if (!start && area) start = placeOf(area->m_worldId);
    if (!start) start = placeOf(GetFirstTown());
    int found = here;
    float nearest = std::numeric_limits<float>::max();
    for (const auto& point : points) {
        if (!start || point.AreaType != FIELD || !point.Pos || !IsOpen(point.AreaId)) continue;
        const float distance = (Vec2{point.Pos->x, point.Pos->y} - *start).Length();
        if (distance < nearest) {
            nearest = distance;
            found = point.AreaId;
        }
    }
    return found;
}

}  // namespace

void WorldMapWindow::Create(int areaId) {
    const Ref<Object> window = ResourceMgr::CreateUiPrefab("WorldMapWindow");
    if (!XwUIWindowMgr::CreateWindow(WINDOW, window)) return;
    WorldMapWindow& map = *window->Get<WorldMapWindow>();
    map.FixedPosition(areaId);
    if (!map.m_currAreaId) map.FixedPosition(GetFirstTown());
}
void WorldMapWindow::Close() { XwUIWindowMgr::CloseWindow(WINDOW); }

void WorldMapWindow::Created() {
    OnReply(&WorldMapWindow::ShowArea, &WorldMapWindow::OnRefused);
    ShowPoints();
    ShowAreasWithRareCreatures();
}

// ---- The map

void WorldMapWindow::ShowPoints() {
    for (const auto& point : m_staMapItemInfos->ItemInfoList) {
        const auto area = XwSceneDataMgr::GetAreaInfo(point.AreaId);
        const Ref<Object> made = area && point.Pos ? Make("WorldMap/Point", m_points) : nullptr;
        if (!made) continue;
        made->SetId(point.AreaId);
        made->SetLocalPosition({point.Pos->x, point.Pos->y});
        LabelOf(*made, "Name")->SetText(area->m_areaName);
        const auto icon = made->Find("Icon")->Get<KitSprite>();
        icon->SetSpriteName(!IsOpen(point.AreaId) ? "map_05" : point.AreaType == TOWN ? "map_08" : "map_04");
        made->Get<KitSprite>()->SetGray(!IsOpen(point.AreaId));
    }
}
void WorldMapWindow::OnPoint(int areaId) {
    if (IsOpen(areaId)) Choose(areaId);
    else if (m_currAreaId) {
        Travel::ShowLockConditionForCheckPoint(areaId);
        m_points->Find(m_currAreaId)->Get<KitToggle>()->SetValue(true);
    }
}
// Selects the marker of the area. Rooms use the marker of their town.
void WorldMapWindow::FixedPosition(int areaId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    Ref<Object> point = m_points->Find(areaId);
    if (!point && area) point = m_points->Find(areaId = area->m_worldId);
    if (!point || !IsOpen(areaId)) return;
    point->Get<KitToggle>()->SetStartsOn(true);
    MapPanel->MoveView(point->GetLocalPosition().Flat() - MapPanel->GetPanel().GetClipOffset());
    MapPanel->Fit();
    Choose(areaId);
}

// Lists the areas with a creature that lives nowhere else.
void WorldMapWindow::ShowAreasWithRareCreatures() {
    std::vector<const XwLocalVNAreaInfo*> areas;
    for (const auto& point : m_staMapItemInfos->ItemInfoList)
        if (const auto area = XwSceneDataMgr::GetAreaInfo(point.AreaId); area && area->m_areaSpePet)
            areas.push_back(&*area);
    SetActive(m_rareOnes, !areas.empty());
    m_rareGrid->Fill<Object>("WorldMap/RareOne", areas, [](Object& row, const XwLocalVNAreaInfo* area) {
        row.SetId(area->m_id);
        XwCommon::ShowCreature(row.Find("Icon")->Get<KitSprite>(), area->m_areaSpePet);
        LabelOf(row, "Name")->SetText(area->m_areaName);
        const auto species = XwCharacterDataMgr::GetLocalCharacter(area->m_areaSpePet);
        LabelOf(row, "Creature")->SetText(species ? species->m_name : "");
        if (species) {
            PropertyItem::CreateBoth(row.Find("Elements"), *species, 0.6f);
            row.Find("Rarity")->Get<KitSprite>()->SetSpriteName(XwCharacterDataMgr::GetPetRankName(species->m_rare));
        }
        const bool isOpen = IsOpen(area->m_id);
        if (!isOpen) XwCommon::SetAllSpriteGray(&row);
        SetActive(row.Find("Stats"), species && isOpen);
        SetActive(row.Find("Lock"), !isOpen);
    });
}
void WorldMapWindow::OnRareOne(int areaId) {
    if (Travel::ShowLockConditionForCheckPoint(areaId)) FixedPosition(areaId);
}

void WorldMapWindow::OnRareStats(int areaId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    if (area) XwCharacterShowAbilityWindow::Create(std::make_shared<Card>(Card{.cardId = area->m_areaSpePet}), false);
}

// ---- The chosen area

void WorldMapWindow::Choose(int areaId) {
    if (std::exchange(m_currAreaId, areaId) == areaId) return;
    HttpMgr::HttpCmdWaitingRequest(GetPetIllustrationsCS{.areaId = areaId});
}
void WorldMapWindow::ShowArea(const GetPetIllustrationsSC& known) {
    const auto area = XwSceneDataMgr::GetAreaInfo(m_currAreaId);
    if (!area) return;
    const bool isOther = !m_creatures || m_creatures->areaId != m_currAreaId;
    m_creatures.emplace(m_currAreaId, known.caughtPetIds);
    const auto& entries = m_creatures->entries;
    AreaNameLabel->SetText(area->m_areaName);
    WeatherSprite->SetSpriteName("weather_" + std::to_string(GameTimeMgr::Instance->GetWeatherIdInArea(m_currAreaId)));
    CollectInfoLabel->SetText(entries.empty() ? "" : Text("MAP_MET_OF", m_creatures->CountCaught(), entries.size()));
    SetActive(CollectRewardBtn, m_creatures->HasReward());
    SetActive(PetEmptyTips, entries.empty());
    SetActive(m_lookBtn, XwSceneDataMgr::IsCurScene(m_currAreaId));
    m_petGrid->Fill<XwIllustratedBooksItem>(
        "Prefabs/Map/IllustratedBooksItem", entries,
        [](XwIllustratedBooksItem& row, const XwAreaCreatures::Entry& entry) { row.UpdateInfo(entry); });
    if (isOther) m_petGrid->GetObject().GetAbove<KitScroll>()->ResetPosition();
    ShowRooms();
}
void WorldMapWindow::OnRefused() {
    m_currAreaId = m_creatures ? m_creatures->areaId : 0;  // the area that is still shown
    const Ref<Object> point = m_points->Find(m_currAreaId);
    if (point) point->Get<KitToggle>()->SetValue(true);
}
void WorldMapWindow::ShowRooms() {
    std::vector<const XwLocalVNAreaInfo*> rooms = XwSceneDataMgr::GetVnAreaList(m_currAreaId);
    std::erase_if(rooms, [&](const XwLocalVNAreaInfo* room) { return room->m_id == m_currAreaId; });
    SetActive(RoomEmptyTips, rooms.empty());
    RoomListGrid->Fill<Object>("WorldMap/WorldMapRoomItem", rooms, [](Object& row, const XwLocalVNAreaInfo* room) {
        row.SetId(room->m_id);
        LabelOf(row, "Name")->SetText(room->m_areaName);
    });
}
void WorldMapWindow::OnRoom(int areaId) {
    const auto& player = XwMainPlayerController::m_self;
    if (player) player->SeekArea(areaId);
}
void WorldMapWindow::OnReward() {
    if (m_creatures) m_creatures->ShowReward();
}
void WorldMapWindow::OnGo() {
    if (XwSceneDataMgr::IsCurScene(m_currAreaId)) return XwPopupWindow::ShowPopupWindow(Text("UNABLE_TRANSMIT_TIPS"));
    if (Travel::TransmitToArea(m_currAreaId)) Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
}

// Opens the detailed map of the area that the player is in.
void WorldMapWindow::OnLook() {
    Close();
    if (const auto map = XwMapWindow::GuildWarCreate()) map->OpenMapCity();
}

// Fragments of a creature are found where its species lives.
UI_ROUTE(OPENUI_WILD_CATCH, itemId) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(int(itemId));
    if (item && item->m_type == XwItem::ItemType::E_CHARACTER_PIECE && !item->m_compoundItemList.empty())
        XwElfCenterHomeFindRun::Create(SpeciesId(item->m_compoundItemList[0]));
    else WorldMapWindow::Create(FindField());
}
