#include "SeekController.h"

#include "FindRow.h"
#include "GameTimeMgr.h"
#include "GridManager.h"
#include "Log.h"
#include "Messenger.h"
#include "PixelSceneMgr.h"
#include "Texts.h"
#include "Travel.h"
#include "XwMainPlayerController.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTeamsData.h"
#include "encounter_tables.h"

using Range = PixelSceneDataMgr::BlockRangeType;

// ---- The route from area to area

namespace {

// Depth-first search through the portals of one world, in the order of the tables. `to` may also be an area next to
// that world. Appends the names of the portals to `way`.
bool FindWay(int from, int to, int world, std::vector<std::string>& way, std::vector<int>& seen) {
    const auto area = XwSceneDataMgr::GetAreaInfo(from);
    const auto* portals = XwSceneDataMgr::GetAreaPortalList(from);
    if (!area || area->m_worldId != world || !portals) return false;
    seen.push_back(from);
    for (const auto& portal : *portals) {
        way.push_back(portal.m_portalName);
        if (portal.m_areaId == to) return true;
        if (!std::ranges::count(seen, portal.m_areaId) && FindWay(portal.m_areaId, to, world, way, seen)) return true;
        way.pop_back();
    }
    return false;
}
bool FindWay(int from, int to, std::vector<std::string>& way) {
    const auto area = XwSceneDataMgr::GetAreaInfo(from);
    std::vector<int> seen;
    return from == to || (area && FindWay(from, to, area->m_worldId, way, seen));
}

}  // namespace

bool SeekController::GetTransmitRoute(int fromAreaId, int targetAreaId, TransmitRouteInfo& route) {
    route = {};
    auto& way = route.TransmitNodeList;
    const auto target = XwSceneDataMgr::GetAreaInfo(targetAreaId);
    if (!target) return false;
    if (FindWay(fromAreaId, targetAreaId, way)) return true;
    // The target is in another world: the route leads to the main area of that world first. If that can't be reached on
    // foot, the player teleports there.
    const int world = target->m_worldId;
    if (FindWay(fromAreaId, world, way) && FindWay(world, targetAreaId, way)) return true;
    way.clear();
    if (!FindWay(world, targetAreaId, way)) return false;
    route.TransmitId = world;
    if (XwSceneDataMgr::ContentConditionForCheckPointId(world)) return true;
    // That area isn't open yet: the player teleports to an open one next to it and walks back through the portal.
    if (const auto* portals = XwSceneDataMgr::GetAreaPortalList(world))
        for (const auto& portal : *portals)
            if (XwSceneDataMgr::ContentConditionForCheckPointId(portal.m_areaId)) {
                route.TransmitId = portal.m_areaId;
                way.insert(way.begin(), portal.m_targetPortalName);
                break;
            }
    return true;
}

// ---- Following the route

namespace {

TilePos GetTile(const XwMainPlayerController& player) { return {player.GetCurrRow(), player.GetCurrCol()}; }

bool HasPath(TilePos from, TilePos to) {
    return PixelSceneDataMgr::Instance->IsCurrTileValid(to.row, to.col) &&
           !GridManager::FindPathByIndex(from.row, from.col, to.row, to.col,
                                         PixelSceneDataMgr::AStarIgnoreType::E_MAIN_PLAYER, {})
                .empty();
}
// Whether there is a path to the tile, or to one near enough to talk from there.
bool HasPathNear(TilePos from, TilePos to) {
    constexpr TilePos NEAR[] = {{0, 0}, {0, -1}, {0, 1}, {1, 0}, {-1, 0}, {0, -2}, {0, 2}, {2, 0}, {-2, 0}};
    return std::ranges::any_of(NEAR, [&](const TilePos& aside) {
        return HasPath(from, {to.row + aside.row, to.col + aside.col});
    });
}

// What the player reads on arrival in the grass. If they look for a creature that isn't out now, it says when it is.
std::string DescribeGrass(int grassId) {
    const int sought = XwSceneDataMgr::Instance->m_soughtEnemyId;
    // Several areas may have a row with this id.
    const auto wild = FindRow(XwSceneDataMgr::GetAllAppearPetList(), [=](const XwLocalAppearPet& row) {
        return row.m_id == sought && std::ranges::count(row.m_grassId, grassId);
    });
    const std::string away = wild ? GameTimeMgr::DescribeAbsence(*wild) : "";
    if (!away.empty()) return away;
    return Text(XwTeamsData::IsPveTeamDown() ? "BATTLE_WHOLE_TEAM_IS_DOWN" : "TASK_REACH");
}

}  // namespace

bool SeekController::SetSeek(const SeekTarget& target, bool overTheMap) {
    ClearSeek();
    const int here = XwSceneDataMgr::Instance->m_CurrentSceneId;
    if (Travel::StaysWithTeam(target.areaId ? target.areaId : here)) return false;
    if (target.areaId && target.areaId != here && !Travel::ShowLockConditionForCheckPoint(target.areaId)) return false;
    TransmitRouteInfo route;
    if (overTheMap && target.areaId != here) route.TransmitId = target.areaId;
    else if (target.areaId && !GetTransmitRoute(here, target.areaId, route)) {
        Log::Info(Format("当前区域{0}没有找到去目标区域{1}的路", here, target.areaId));
        return false;
    }
    // Must be done before the new target is set, since the end of a walk clears the target.
    if (m_player.CheckState(XwMainPlayerController::CharacterState::ASTAR_PATH_FINDING))
        m_player.SwitchState(XwMainPlayerController::CharacterState::IDLE);
    m_target = target;
    m_route = route;
    m_nextAreaId = here;
    return ExecuteSeek();
}

void SeekController::ClearSeek() {
    m_target = {};
    m_route = {};
}

bool SeekController::ExecuteSeek() {
    if (m_target.kind == SeekTarget::NONE) return false;
    if (!XwSceneDataMgr::IsCurScene(m_nextAreaId)) {
        ClearSeek();
        return false;
    }
    if (const int area = std::exchange(m_route.TransmitId, 0)) return Travel::TransmitToArea(m_nextAreaId = area);
    auto& way = m_route.TransmitNodeList;
    if (way.empty()) return WalkToTarget();
    const std::string name = way.front();
    const auto door = XwSceneDataMgr::GetAreaPortalInfo(name);
    const TilePos portal = PixelSceneDataMgr::Instance->GetPortalPos(name);
    way.erase(way.begin());
    if (door) m_nextAreaId = door->m_areaId;
    if (portal == TilePos()) Messenger::Broadcast(XwMacro::CST_DO_MAIN_TASK_GO);
    else if (!m_player.MoveToTarget(portal.row, portal.col) && !HasPath(GetTile(m_player), portal)) {
        // The player is enclosed, and teleports instead.
        if (door && Travel::TransmitToArea(door->m_areaId)) return true;
        ClearSeek();
        return false;
    }
    return true;
}

// Called if there is no path to the target. If there is one from the map's arrival point, the player teleports there
// and continues from there. Otherwise a notice says what is in the way.
bool SeekController::RetryFromArrivalPoint(Vec3 place) {
    const TilePos goal = PixelSceneDataMgr::GetTileRowCol(place);
    if (HasPathNear(GetTile(m_player), goal)) return false;  // there is a path, but the player is busy
    const auto born = PixelSceneDataMgr::Instance->GetBornPoint();
    if (born && HasPathNear({born->m_row, born->m_col}, goal))
        return Travel::TransmitToArea(XwSceneDataMgr::Instance->m_CurrentSceneId);
    const std::string water = XwSceneDataMgr::IsCurrAreaSurfingUnlocked();
    XwPopupWindow::ShowPopupWindow(water.empty() ? Text("MAP_NOT_OPEN") : water);
    ClearSeek();
    return false;
}

bool SeekController::WalkToTarget() {
    const PixelSceneDataMgr& map = *PixelSceneDataMgr::Instance;
    const SeekTarget target = m_target;
    const auto walkTo = [&](RowPtr<PixelMapObjectInfo> place) {
        if (!place) return false;
        const auto isThere = [&player = m_player, row = place->m_row, col = place->m_col] {
            return row == player.GetCurrRow() && col == player.GetCurrCol();
        };
        const Callback<> tell(&m_player, [=, this] {  // also called if the walk never began or was interrupted
            if (!isThere()) return;
            ClearSeek();  // else the player would be led here again on every return to this map
            XwPopupWindow::ShowPopupWindow(target.kind == SeekTarget::GRASS ? DescribeGrass(target.id)
                                                                            : Text("DIG_AROUND_HERE"));
        });
        return m_player.MoveToTarget(place->m_row, place->m_col, tell) || isThere() ||
               RetryFromArrivalPoint(PixelSceneDataMgr::GetTilePosition(place->m_row, place->m_col));
    };
    const auto lost = [&](const char* what) {
        Log::Info(Format(what, target.id, target.areaId));
        ClearSeek();
        return false;
    };
    switch (target.kind) {
        case SeekTarget::NPC: {
            const XwSceneNpcInfo* npc = map.GetSceneNpcInfo(target.id);
            if (!npc || !npc->GetNpcGo()) return lost("当前场景没有找到npc实例 npcid = {0},areaId = {1}");
            if (m_player.MoveToTarget(npc->GetNpcGo(), Callback<>(&m_player, &XwMainPlayerController::ClearSeek),
                                      Range::E_2_TILE))
                return true;
            m_target = target;  // the end of a walk has cleared it
            return RetryFromArrivalPoint(npc->GetNpcGo()->GetPosition());
        }
        case SeekTarget::GATHER_ITEM: {
            const auto& scene = PixelSceneMgr::Instance;
            const Ref<Object> item =
                scene ? scene->GetGatherItemGo(std::to_string(target.areaId), target.id) : Ref<Object>();
            if (!item) return lost("当前场景没有找到采集物实例 m_gatherItemId = {0},areaId = {1}");
            return m_player.MoveToTarget(item, {}, Range::E_1_TILE) || RetryFromArrivalPoint(item->GetPosition());
        }
        case SeekTarget::GRASS: return walkTo(map.GetGrassMapInfo(target.id));
        case SeekTarget::TREASURE_AREA: return walkTo(map.GetTreaureAreaMapInfo(target.id));
        case SeekTarget::TREASURE_POINT: return walkTo(map.GetCurrTreasurePointInfo(target.id));
        default: return true;
    }
}
