#include "XwSceneMgr.h"

#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "Log.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "ProtocolId.h"
#include "Template.h"
#include "Travel.h"
#include "VnMapDataMgr.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterControllerMgr.h"
#include "XwCheckPointTips.h"
#include "XwConfig.h"
#include "XwMainPlayerController.h"
#include "XwObjectPoolMgr.h"
#include "XwOtherPlayerController.h"
#include "XwPatrolNpc.h"
#include "XwPickUpItemMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamDataMgr.h"
#include "chat.h"
#include "friends.h"
#include "guild.h"
#include "home_land_scene.h"
#include "mounts.h"

XW_COMPONENT(XwSceneMgr)

namespace {

constexpr float FIRST_POLL = 0.5f, POLL = 2, POLL_OF_DUNGEONS = 0.6f;  // seconds
constexpr float TRANSITION_TIME = 2;

}  // namespace

// ---- Loading
void XwSceneMgr::Created() {
    Instance = this;
    m_AreaId = XwSceneDataMgr::Instance->m_currentCheckPointId;
    PixelSceneDataMgr::Instance->m_haveEnterMapScene = true;

    OnReply(GetScenePlayerInfoCS::MESSAGE, &XwSceneMgr::OnPlayers);
    OnReply(GetHomelandScenePlayerInfoCS::MESSAGE, &XwSceneMgr::OnPlayers);
    for (const int change :
         {GetFriendListSC::MESSAGE, ConfirmFriendMsgSC::MESSAGE, RemoveFriendCS::MESSAGE, FriendPush::MESSAGE,
          SetBlacklistCS::MESSAGE, int(ProtocolId::E_RECHARGE_GUILD_MSG_9000), AllianceMemberSC::MESSAGE})
        OnReply(change, &XwSceneMgr::OnFriendsOrGuildChanged, QUIET);
    OnReply(&XwSceneMgr::OnMount);
    OnReply(&XwSceneMgr::OnTeamChange);
    OnReply(&XwSceneMgr::OnStatues);
    OnReply(&XwSceneMgr::OnEnemies);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwSceneMgr::ShowDefender);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, Callback<>(this, [] { XwPatrolNpc::Populate(); }));
    Messenger::AddListener(XwMacro::E_GULID_WAR_TIME, this, &XwSceneMgr::ShowDefender);
    Messenger::AddListener(XwMacro::CST_UPDATE_TITLE, this, &XwSceneMgr::ChangePlayerTitle);
    Messenger::AddListener(XwMacro::E_SCENE_SWITCH_BG_MUSIC, this, &XwSceneMgr::PlayCurrentSceneBgmRes);
    Messenger::AddListener(XwMacro::CST_SCENE_CLEAR_BGM_RES, this, &XwSceneMgr::ClearBgmRes);
    Messenger::AddListener(XwMacro::E_GAME_TIME_REFRESH, this, &XwSceneMgr::FollowTime);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE,
                           Callback<>(this, [this] { PlayCurrentSceneBgmRes(true, false); }));
}

void XwSceneMgr::Started() {
    XwTeamDataMgr::SetDataNull();
    Object::Create("PickUpItem").Add<XwPickUpItemMgr>();
    if (!XwMainPlayerController::m_self)
        for (const PlayerSceneInfo& player : XwSceneDataMgr::Instance->m_PlayerInfoList)
            if (player.id == XwPlayer::Instance->GetId()) {
                XwCharacterControllerMgr::CreateMainPlayerEntity(player);
                break;
            }
    PollPlayers();
    RequestStatues();
    HttpMgr::HttpCmdRequest(RankingTitleListCS{});
    StartRoutine(&XwSceneMgr::LoadMapProc);
}

Routine XwSceneMgr::LoadMapProc() {
    co_await NextFrame();
    VnMapDataMgr::m_mapLoadComplete = false;
    PixelSceneDataMgr::Instance->SwitchMap(XwSceneDataMgr::Instance->m_CurrentSceneId, "");
    co_await Until([] { return PixelSceneMgr::Instance && PixelSceneMgr::Instance->IsMapLoadedFin(); });
    co_await NextFrame();
    VnMapDataMgr::m_mapLoadComplete = true;
}

void XwSceneMgr::Destroyed() { PixelSceneDataMgr::Instance->m_haveEnterMapScene = false; }

void XwSceneMgr::PollPlayers() {
    const bool isDungeon = XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate);
    CancelInvoke(&XwSceneMgr::UpdatePlayer);
    Invoke(&XwSceneMgr::UpdatePlayer, FIRST_POLL, isDungeon ? POLL_OF_DUNGEONS : POLL);
}

// Called before another scene is loaded. The loading window waits until the next map is complete.
void XwSceneMgr::ClearAllObjects() {
    VnMapDataMgr::m_mapLoadComplete = false;
    if (!Instance) return;
    for (const auto& [id, player] : Instance->m_ScenePlayerDict) Destroy(player);
    Instance->m_ScenePlayerDict.clear();
    XwObjectPoolMgr::ClearPool(ObjectPoolType::Grass1);
    XwObjectPoolMgr::ClearPool(ObjectPoolType::Grass2);
}

// ---- The area
RowPtr<XwLocalVNAreaInfo> XwSceneMgr::GetAreaInfo() { return XwSceneDataMgr::GetAreaInfo(m_AreaId); }

void XwSceneMgr::SetCheckInfo(int areaId) {
    if (areaId == 0 || areaId == m_AreaId) return;
    if (!XwSceneDataMgr::GetAreaInfo(areaId))
        return Log::Warning("没有找到该据点信息,据点id = " + std::to_string(areaId));
    m_AreaId = areaId;
    ClearPlayer({});  // removes the players of the previous area
    PollPlayers();
    RequestStatues();
    if (XwCheckPointTips::SharedInstance) XwCheckPointTips::SharedInstance->ShowTips(areaId);
    PlayCurrentSceneBgmRes(true, false);
}

void XwSceneMgr::PlayCurrentSceneBgmRes(bool loop, bool needReplay) {
    // Fights have their own music. Only the presentation of a caught creature ends it.
    if (XwBattleDataMgr::IsInBattleScene() && !needReplay) return;
    const auto area = GetAreaInfo();
    if (!area || area->m_bgmRes.empty()) return;
    std::string music = XwAppManager::IsNewMusic() ? area->m_newBgmRes : area->m_bgmRes;
    if (GameTimeMgr::IsNight(GameTimeMgr::Instance->GetCurrentHour())) music += XwSoundMgr::NIGHT_SUFFIX;
    if (music == m_currBgmRes && !needReplay) return;
    m_currBgmRes = music;
    XwSoundMgr::PlayBgMsc(XwPlatformDataMgr::IsFakeModel() ? "VN_Music_TownMusic" : music, loop);
}

void XwSceneMgr::FollowTime(int, int) {
    if (!m_currBgmRes.empty()) PlayCurrentSceneBgmRes(true, false);  // empty while a fight or the like plays its own
}

void XwSceneMgr::PlayTransferEff() { Destroy(Make("CommonWindows/TransitionUIWindowRoot_Common"), TRANSITION_TIME); }

// ---- Neighbouring areas, and the way there
std::vector<const XwLocalVNAreaInfo*> XwSceneMgr::GetCheckPointList() const {
    const auto area = XwSceneDataMgr::GetAreaInfo(m_AreaId);
    return area ? XwSceneDataMgr::GetVnAreaList(area->m_worldId) : std::vector<const XwLocalVNAreaInfo*>();
}
bool XwSceneMgr::CheckContainCheckPoint(int areaId) const {
    return std::ranges::any_of(GetCheckPointList(), [=](const auto* area) { return area->m_id == areaId; });
}

// The areas of a world form a ring, in the order of the table.
bool XwSceneMgr::CheckPointIsJoin(int areaId) const {
    if (areaId == m_AreaId) return true;
    const auto areas = GetCheckPointList();
    const size_t count = areas.size();
    for (size_t i = 0; i < count; ++i)
        if (areas[i]->m_id == m_AreaId)
            return areas[(i + 1) % count]->m_id == areaId || areas[(i + count - 1) % count]->m_id == areaId;
    return false;
}

std::string XwSceneMgr::GetTransmitName(int targetAreaId) {
    const auto* portals = XwSceneDataMgr::GetAreaPortalList(m_AreaId);
    const auto portal = portals ? FindRow(*portals, &XwLocalAreaPortal::AreaPortal::m_areaId, targetAreaId) : nullptr;
    return portal ? std::string(portal->m_portalName) : "";
}
RowPtr<XwLocalAreaPortal::AreaPortal> XwSceneMgr::GetAreaPortalInfo(const std::string& portalName) {
    return XwSceneDataMgr::GetPortalByName(m_AreaId, portalName);
}

bool XwSceneMgr::SeekTransmitPos(int areaId) { return Instance && SeekTransmitPos(Instance->GetTransmitName(areaId)); }
bool XwSceneMgr::SeekTransmitPos(const std::string& portalName) {
    const auto& player = XwMainPlayerController::m_self;
    if (portalName.empty() || !player) return false;
    const auto portal = PixelSceneDataMgr::Instance->GetCurrMapPortalInfo(portalName);
    if (!portal) return false;
    player->MoveToTarget(PixelSceneDataMgr::GetTilePosition(portal->m_row, portal->m_col),
                         PixelSceneDataMgr::BlockRangeType::E_NONE);  // onto the portal itself
    return true;
}

bool XwSceneMgr::SeekTransmit(const XwLocalVNAreaInfo& area) {
    if (Travel::StaysWithTeam(area.m_id)) return false;
    Travel::Instance->targetAreaInfo = &area;
    if (XwSceneDataMgr::Instance->m_isShowTransmitTips) Travel::Instance->ShowTransmit();
    else Travel::TransmitToTargetForSceneId(area.m_id);
    return true;
}
bool XwSceneMgr::SeekTransmit(int areaId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    if (!area) Log::Warning("本地没有找到目标区域信息 区域id = " + std::to_string(areaId));
    return area && SeekTransmit(*area);
}
