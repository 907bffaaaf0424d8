#include "XwMapWindow.h"

#include <algorithm>

#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PixelSceneDataMgr.h"
#include "Template.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwAreaMapView.h"
#include "XwGulidWarHall.h"
#include "XwHandBookPanel.h"
#include "XwMythicalAnimalsTips.h"
#include "XwNpcNavigationItem.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTransmitPoint.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "guild_war.h"
#include "handbook.h"

XW_COMPONENT(XwMapWindow)

Ref<XwMapWindow> XwMapWindow::GuildWarCreate() {
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_MAP, Make("Windows/MapWindow"))) return {};
    Instance->m_WorldMapToggle->SetValue(true);
    return Instance;
}
void XwMapWindow::CloseWindow() { XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_MAP); }
void XwMapWindow::OpenMapCity() { m_CurrentAreaMapToggle->SetValue(true); }

void XwMapWindow::Created() {
    Instance = this;
    OnReply(&XwMapWindow::OnIllustrations);
    OnReply(&XwMapWindow::OnCatchRemain);
    OnReply(GuildWarRankInfoSC::MESSAGE, &XwMapWindow::ShowPlaces);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, Callback<>(this, [this] { Close(); }));
    HttpMgr::HttpCmdWaitingRequest(GetPetIllustrationsCS{.areaId = XwSceneDataMgr::Instance->m_CurrentSceneId});
    HttpMgr::HttpCmdWaitingRequest(CatchRemainCS{});
    if (!UnionDataLogic::Instance->m_war.info.empty())
        HttpMgr::HttpCmdRequest(GuildWarRankInfoCS{});  // for the guild that leads at each place
    ShowPlaces();
    const auto area = XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::Instance->m_CurrentSceneId);
    if (area && area->m_worldMapCheckPointTransferPos)
        m_worldPage->MoveView(XwUtils::ParseVector3(*area->m_worldMapCheckPointTransferPos).Flat());
}

void XwMapWindow::OnIllustrations(const GetPetIllustrationsSC& reply) {
    m_AreaPetIdList = reply.caughtPetIds;
    if (m_besideMap == NOTHING) ShowBesideMap(XwSceneDataMgr::GetAreaAppearPetList().empty() ? PEOPLE : CREATURES);
}
void XwMapWindow::ShowBesideMap(SidePanel what) {
    m_handBookPlace->DestroyChildren();
    m_besideMap = what == m_besideMap ? NOTHING : what;
    constexpr float WIDE = 1160, NARROW = 738;
    const float width = m_besideMap == NOTHING ? WIDE : NARROW;
    m_AreaMap->SetWidth(width);
    Object& map = m_AreaMap->GetObject();
    map.SetLocalPosition({(width - WIDE) / 2, map.GetLocalPosition().y});
    if (m_besideMap == CREATURES) XwHandBookPanel::Show(m_handBookPlace, m_AreaPetIdList);
    if (m_besideMap != PEOPLE) return;
    std::vector<const XwLocalNpc*> people;
    for (const auto& npc : PixelSceneDataMgr::Instance->m_currNpcList)
        if (IsActive(npc->GetNpcGo())) people.push_back(&npc->GetLocalNpcInfo());
    const Ref<Object> panel = Make("PvePrepareWindow/NpcNavigation", m_handBookPlace);
    SetActive(panel->Find("Nobody"), people.empty());
    panel->GetBelow<KitGrid>()->Fill<XwNpcNavigationItem>(
        "PvePrepareWindow/NpcNavigationItem", people,
        [](XwNpcNavigationItem& row, const XwLocalNpc* npc) { row.Show(npc); });
}
void XwMapWindow::AreaHandBookWindow() { ShowBesideMap(CREATURES); }
void XwMapWindow::OnPeople() { ShowBesideMap(PEOPLE); }

void XwMapWindow::OnCatchRemain(const CatchRemainSC& reply) {
    m_capturePetList = reply.infos;
    ShowPlaces();
}
bool XwMapWindow::CanCapture(int enemyId) const {
    const auto info = std::ranges::find(m_capturePetList, enemyId, &CatchRemainInfo::petId);
    return info == m_capturePetList.end() || info->remain != 0;
}

// ---- Areas, and the rare creatures that may still be caught there
void XwMapWindow::ShowPlaces() {
    const auto& maps = PixelSceneDataMgr::Instance;
    const int here = XwSceneDataMgr::Instance->m_CurrentSceneId;
    for (const auto& page : {m_areaPoints, m_worldPoints}) page->DestroyChildren();
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo()) {
        if (XwSceneMgr::Instance && XwSceneMgr::Instance->CheckContainCheckPoint(area.m_id)) {
            // The arrival point, and the portals to the other areas of this world.
            const std::string portal = XwSceneMgr::Instance->GetTransmitName(area.m_id);
            const TilePos door = maps->GetPortalPos(portal);
            const Vec3 place =
                area.m_id == here ? maps->GetBornPointPos() : PixelSceneDataMgr::GetTilePosition(door.row, door.col);
            if (area.m_id == here || !portal.empty())
                XwTransmitPoint::Create(area, m_AreaMap->GetPlace(place), m_areaPoints);
        }
        const bool isOpen = !XwSceneDataMgr::IsContentCondition(area.m_unlockCondition);
        for (const auto& dot : area.m_worldMapPoint)
            if (const Ref<Object> made = Make("Prefabs/Map/MapPoint", m_worldPoints)) {
                made->SetLocalPosition(XwUtils::ParseVector3(dot));
                made->Get<KitSprite>()->SetSpriteName(isOpen ? "MapPoint_Grass" : "MapPoint_Gray");
            }
        if (area.m_displayWorldMap && area.m_worldMapCheckPointTransferPos) {
            const Vec3 place = XwUtils::ParseVector3(*area.m_worldMapCheckPointTransferPos);
            const Ref<XwTransmitPoint> point = XwTransmitPoint::Create(area, place, m_worldPoints);
            if (point && UnionWar::GetPoint(area.m_id)) ShowWar(*point);
            ShowSpecialPets(area.m_worldId, place, m_worldPoints);
        }
    }
    for (const CatchRemainInfo& info : m_capturePetList) {
        const auto grass = maps->GetGrassMapInfo(XwSceneDataMgr::GetEnemyGrassId(info.petId));
        if (info.remain == 0 || !grass) continue;
        const Vec3 place = m_AreaMap->GetPlace(PixelSceneDataMgr::GetObjectPosition(*grass, true));
        XwMythicalAnimalsTips::Create({info}, place, m_areaPoints);
    }
}
void XwMapWindow::ShowSpecialPets(int worldId, Vec3 place, const Ref<Object>& parent) {
    std::vector<CatchRemainInfo> creatures;
    for (const CatchRemainInfo& info : m_capturePetList) {
        const auto appear = XwSceneDataMgr::GetAppearSpecialPet(info.petId);
        if (info.remain != 0 && appear && appear->m_areaId == worldId) creatures.push_back(info);
    }
    if (!creatures.empty()) XwMythicalAnimalsTips::Create(creatures, place, parent);
}

// ---- The guild war
void XwMapWindow::ShowWar(XwTransmitPoint& point) {
    const GuildWarRankInfoList* ranks = UnionWar::GetRanks(point.GetPointId());
    point.SetGuildWarName(
        ranks && ranks->info.size() > 1 ? ranks->info[1].allianceName : Text("GUILD_WAR_HELD_BY_NOBODY"), "flag");
}
void XwMapWindow::ScrollToGuildWar() {
    const Vec2 eye = m_worldPage->GetPanel().GetClipOffset();
    auto points = m_worldPoints->GetOfChildren<XwTransmitPoint>();
    std::erase_if(points, [](const auto& point) { return !UnionWar::GetPoint(point->GetPointId()); });
    const auto nearest = std::ranges::min_element(
        points, {}, [eye](const auto& point) { return (point->GetObject().GetLocalPosition().Flat() - eye).Length(); });
    if (nearest != points.end()) m_worldPage->Reveal((*nearest)->GetObject());
}
void XwMapWindow::OnClickGuildHallBtn() { XwGulidWarHall::CreatWindow(); }
void XwMapWindow::OnClickGuildGxBtn() { XwGulidWarGxAll::CreatWindow(GetObject()); }

UI_ROUTE(OPENUI_GUILD_WAR_MAP) {
    if (const auto map = XwMapWindow::GuildWarCreate()) map->ScrollToGuildWar();
}
