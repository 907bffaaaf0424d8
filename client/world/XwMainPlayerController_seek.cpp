// Leads the player to NPCs, grass, treasures and enemies.
#include "GameTimeMgr.h"
#include "Messenger.h"
#include "PetHomeLandSysMgr.h"
#include "Texts.h"
#include "Travel.h"
#include "TreasureHunt.h"
#include "XwCharacterDataMgr.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwPetMeetComPanel.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTeamsData.h"
#include "XwUISystem.h"
#include "XwUserDataMgr.h"
#include "player_tables.h"
#include "user_data_root.h"

using Main = XwMainPlayerController;

float Main::GetMoveSpeed() const {
    constexpr float USUAL = 3;
    const float speed = XwPlayerControllerBase::GetMoveSpeed();
    const auto& row = XwUserDataMgr::m_data->m_characterMoveSpeedInfo;
    const bool isOpen = row && row->m_isOpen && XwPlayer::Instance->m_lv >= row->m_rqrLv;
    if (!isOpen || !CheckState(CharacterState::ASTAR_PATH_FINDING)) return speed;
    return speed * (row->m_speedRate > 0 ? row->m_speedRate : USUAL);
}

// Closes all windows if the player has set out, so that the way can be seen.
static bool CloseWindowsIfWalking(bool hasSetOut) {
    if (hasSetOut) Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    return hasSetOut;
}

// Whether the player can return here from an arena. The catching zone would cost another ticket, and the home land can
// be entered only through its own doors.
static bool CanReturnHere() {
    return !PetHomeLandSysMgr::m_inHomeLandSys && !XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari);
}

bool Main::SeekNpc(int npcId, bool isSeekPvpNpc) {
    const XwSceneDataMgr& scene = *XwSceneDataMgr::Instance;
    const TransmitSpot here{scene.m_CurrentSceneId,
                            scene.m_currentCheckPointId,
                            {float(m_currCol), float(m_currRow), float(m_currDirection)}};
    const bool isWayBack = isSeekPvpNpc && CanReturnHere();
    bool hasSetOut = false;
    if (PixelSceneDataMgr::Instance->GetSceneNpcInfo(npcId)) {
        for (const char* window : {"XwGuildTask", "XwGuild", "XwEnterWinPVP"}) XwUISystem::Instance->DelUI(window);
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
        hasSetOut = m_seek.SetSeek({SeekTarget::NPC, 0, npcId});
    } else if (const auto npc = XwSceneDataMgr::GetNpcInfo(npcId)) {
        hasSetOut = CloseWindowsIfWalking(m_seek.SetSeek({SeekTarget::NPC, npc->m_areaId, npcId}));
    }
    if (hasSetOut && isWayBack) {
        m_pvpTransmit = here;
        Messenger::Broadcast(XwMacro::E_SEEK_TO_PVP_NPC, npcId, true);
    }
    return hasSetOut;
}

bool Main::SeekArea(int areaId) { return CloseWindowsIfWalking(m_seek.SetSeek({SeekTarget::AREA, areaId})); }

bool Main::SeekGrass(int grassId, int areaId) {
    if (!areaId) {
        const auto grass = XwSceneDataMgr::GetGrassInfo(grassId);
        if (!grass) return false;
        areaId = grass->m_belongCheckPoint;
    }
    return CloseWindowsIfWalking(m_seek.SetSeek({SeekTarget::GRASS, areaId, grassId}));
}

bool Main::MoveToAppearGrassArea(const XwLocalAppearPet& wild) {
    if (std::ranges::count(XwSceneDataMgr::UnCatchPetList, wild.m_id)) {
        XwPopupWindow::ShowPopupWindow(Text("SEEK_CAME_ALONG"));
        return true;
    }
    const auto& grass = XwPetMeetComPanel::GetCurGrassInfo();
    const int here = grass.empty() ? 0 : int(grass[0].grassId);
    const bool isThere = std::ranges::count(wild.m_grassId, here) > 0;
    if (!isThere && (wild.m_grassId.empty() || !SeekGrass(wild.m_grassId[0]))) return false;
    XwSceneDataMgr::Instance->m_soughtEnemyId = wild.m_id;
    if (isThere) {
        if (CheckState(CharacterState::ASTAR_PATH_FINDING)) {
            ExitNavMesh();
            SwitchState(CharacterState::IDLE);
        }
        CloseWindowsIfWalking(true);
        Messenger::Broadcast(XwMacro::EnterOrLeave_GrassAear, here, true);  // shows the creatures that live there
    }
    const std::string away = GameTimeMgr::DescribeAbsence(wild);
    if (!away.empty()) XwPopupWindow::ShowPopupWindow(away);
    else if (isThere)
        XwPopupWindow::ShowPopupWindow(Text(XwTeamsData::IsPveTeamDown() ? "BATTLE_WHOLE_TEAM_IS_DOWN" : "SEEK_HERE"));
    return true;
}

RowPtr<XwLocalAppearPet> Main::FindCreature(SpeciesId species, int grassId) {
    RowPtr<XwLocalAppearPet> there, now;
    for (const XwLocalAppearPet& wild : XwSceneDataMgr::GetAllAppearPetList()) {
        const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(wild.m_id);
        if (!enemy || enemy->m_petId != species || wild.m_grassId.empty()) continue;
        if (!there && std::ranges::count(wild.m_grassId, grassId)) there = &wild;
        if (!now && XwSceneDataMgr::GetLockPoint(wild.m_areaId) && GameTimeMgr::DescribeAbsence(wild).empty())
            now = &wild;
    }
    return there && now && !GameTimeMgr::DescribeAbsence(*there).empty() ? now : there;
}
bool Main::SeekCreature(SpeciesId species, int grassId) {
    const auto wild = FindCreature(species, grassId);
    return wild ? MoveToAppearGrassArea(*wild) : SeekGrass(grassId);
}

bool Main::SeekTreasureArea(bool isPoint) { return SeekTreasureArea(isPoint, TreasureHunt::GetCurrTreasurePointId()); }

bool Main::SeekTreasureArea(bool isPoint, int treasurePointId) {
    const auto field = XwSceneDataMgr::GetTreasureArea(treasurePointId);
    if (!field) return false;
    return CloseWindowsIfWalking(
        m_seek.SetSeek(isPoint ? SeekTarget{SeekTarget::TREASURE_POINT, field->m_mapId, treasurePointId}
                               : SeekTarget{SeekTarget::TREASURE_AREA, field->m_mapId, field->m_areaId},
                       isPoint));
}

bool Main::MoveToInteractiveObject(int areaId, int id) {
    return CloseWindowsIfWalking(m_seek.SetSeek({SeekTarget::GATHER_ITEM, areaId, id}));
}

bool Main::MoveToGuildWarTarget(const Enemy& enemy, int areaId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    if (!area) return false;
    if (!XwSceneDataMgr::IsCurScene(area->m_worldId))
        return CloseWindowsIfWalking(Travel::ShowLockConditionTips(*area) &&
                                     Travel::TransmitToTargetScene(area->m_worldId));
    const auto figure =
        XwSceneMgr::Instance ? XwSceneMgr::Instance->GetGuildEnemyById(enemy.id) : Ref<XwEnemyController>();
    if (!figure) return false;
    ExitNavMesh();
    return CloseWindowsIfWalking(MoveToTarget(&figure->GetObject()));
}
