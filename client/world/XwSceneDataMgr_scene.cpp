// Changes of the scene: receives scene records, and requests teleports.
#include "AsyncLoadingScene.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneDataMgr.h"
#include "Settings.h"
#include "Texts.h"
#include "UICreateRolePanel.h"
#include "XwAvatarMgr.h"
#include "XwConfig.h"
#include "XwMainPlayerController.h"
#include "XwNavMeshTipPanel.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwUISystem.h"
#include "XwUtils.h"
#include "home_land_houses.h"
#include "home_land_login_boss.h"
#include "player_account.h"
#include "world_encounters.h"

namespace {

constexpr int OLD_FIRST_SCENES[] = {110000001, 110000002, 110000003, 110000004};  // merged into CST_FIRST_SCENE_ID
constexpr const char* SaveType_Joystick = "Joystick";

std::vector<int> ReadIds(const std::string& text) {
    std::vector<int> ids;
    for (const std::string& word : SplitText(text, "_"))
        if (const int id = XwUtils::ParseInt(word)) ids.push_back(id);
    return ids;
}

// Until the new map has been loaded, no positions are sent, and the player can't trigger anything that leads elsewhere.
void BeginSceneChange() {
    XwMainPlayerController::m_finishTransmit = false;
    if (const auto& player = XwMainPlayerController::m_self)
        player->SwitchState(XwCharacterControllerBase::CharacterState::TRANSMIT);
}

// Forgets the target that the player was being led to, since the route no longer fits.
void ClearRoute() {
    if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->ClearSeek();
}

// Returns and clears the portal that the player is going through. Without one, the scene record has the arrival point.
std::string TakePortal() {
    const auto& player = XwMainPlayerController::m_self;
    return player ? std::exchange(player->m_lastPortalName, "") : "";
}

// Called if the player stays on this map after all. Positions are sent again.
void CancelSceneChange() {
    XwMainPlayerController::m_finishTransmit = true;
    ClearRoute();
    TakePortal();
    if (const auto& player = XwMainPlayerController::m_self)
        player->SwitchState(XwCharacterControllerBase::CharacterState::IDLE);
}

Vec3 FirstPlace(float x, float y, float dir) { return x < 0 || y < 0 ? Vec3() : Vec3(x, y, dir); }
Vec3 TransferPos(const XwLocalVNAreaInfo& area) {
    return area.m_checkPointTransferPos ? XwUtils::ParseVector3(*area.m_checkPointTransferPos) : Vec3();
}
std::string GetSettingsKey() { return XwPlayer::Instance->GetSettingsKey(""); }

bool IsMe(int playerId) { return playerId == XwPlayer::Instance->GetId(); }

void OnSkin(const SkinInfoSyncS& skin) {
    const std::string model = skin.skinInfo ? XwAvatarMgr::GetPlayerAvatarName(skin.skinInfo->titleId) : "";
    const auto& player = XwMainPlayerController::m_self;
    if (model.empty()) return;
    if (!IsMe(skin.playerId)) {
        if (XwSceneMgr::Instance) XwSceneMgr::Instance->ChangeOtherPlayerAvatar(skin.playerId, model);
    } else if (player && player->ChangeAvatar(model)) {
        XwPlayer::Instance->m_avatarName = model;
    }
}

void OnRename(const ResetNameSC& name) {
    if (IsMe(name.playerId)) {
        if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->ChangeName(XwPlayer::Instance->m_name);
    } else if (XwSceneMgr::Instance) {
        XwSceneMgr::Instance->ChangePlayerShowName(name);
    }
}

}  // namespace

XwSceneDataMgr::XwSceneDataMgr() {
    using Self = XwSceneDataMgr;
    OnReply(&Self::OnScene);
    OnFightMessage(&Self::SendInfo);
    OnReply(ScenePosInfoCS::MESSAGE, &Self::OnPositions);
    OnReply(HomelandPosInfoCS::MESSAGE, &Self::OnPositions);
    OnFightMessage(ScenePosInfoCS::MESSAGE, &Self::OnPositions);
    OnReply(EnterSceneCS::MESSAGE, &Self::OnTransmit);
    OnReply(HomelandEnterSceneSC::MESSAGE, &Self::OnTransmit);
    OnReply(&Self::OnAreaReward);
    OnReply(&Self::OnTitles);
    OnReply(ChangeSkinIdCS::MESSAGE, &OnSkin);
    OnReply(&OnRename);
}

// ---- Messages from the server
void XwSceneDataMgr::OnScene(const SceneSC& scene) {
    const auto& creation = UICreateRolePanel::v_Instance;
    if (creation && creation->v_IsCraeteRole) creation->F_RoleWalkToStart(scene);  // the new player walks out first
    else SendInfo(scene);
}

void XwSceneDataMgr::SendInfo(const SceneSC& scene) {
    BeginSceneChange();
    // Tasks and maps can lead out of the home land, too.
    if (PetHomeLandSysMgr::m_inHomeLandSys) PetHomeLandSysMgr::ClearHomeLandData();
    const bool old = std::ranges::count(OLD_FIRST_SCENES, scene.sceneId);
    m_CurrentSceneId = old ? CST_FIRST_SCENE_ID : scene.sceneId;
    m_PlayerInfoList = scene.playerSceneInfo;
    m_PickUpList = scene.pickupItem;
    m_barrierUnlockList = scene.areaBarrier;
    for (const PlayerSceneInfo& player : m_PlayerInfoList)
        if (IsMe(player.id)) {
            m_currentCheckPointId = player.checkPointId ? player.checkPointId : CST_FIRST_SCENE_ID;
            m_firstEnterScenePos = FirstPlace(player.x, player.y, player.dir);
            break;
        }
    GetAreaRewardList(scene.areaReceivedRewards);
    GetRecordSceneIdList(scene.recordSceneIds);
    EnterMap();
}

void XwSceneDataMgr::HomeLandSwitchMap(const HomelandEnterSceneSC& scene) {
    BeginSceneChange();
    PetHomeLandSysMgr::m_inHomeLandSys = true;  // a refusal may have reset this
    m_CurrentSceneId = m_currentCheckPointId = scene.checkPointId;
    PetHomeLandSysMgr::MHomeLandPosState = PetHomeLandDataMgr::GetPlayerPosState(scene.checkPointId);
    PetHomeLandDataMgr::m_scene = scene;
    m_firstEnterScenePos = FirstPlace(scene.x, scene.y, scene.dir);
    EnterMap();
}

void XwSceneDataMgr::EnterMap() {
    Messenger::Broadcast(XwMacro::CST_SWITCH_SCENE);
    if (PixelSceneDataMgr::Instance->m_haveEnterMapScene)
        PixelSceneDataMgr::Instance->SwitchMap(m_CurrentSceneId, TakePortal());
    else AsyncLoadingScene::LoadingScene("Map", true);
}

void XwSceneDataMgr::OnPositions(const ScenePosInfoSC& positions) {
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->UpdateOtherPlayerInfo(positions.playerPosInfo);
}

// The reply to a teleport matters only if it is a refusal, since the scene record comes separately. In the home land,
// the reply contains the scene record.
void XwSceneDataMgr::OnTransmit(const RspMsgCntx& reply) {
    if (reply.code != 0) {
        CancelSceneChange();
        // A player who was refused at the entrance of the home land has never left the world.
        if (reply.msgType == HomelandEnterSceneSC::MESSAGE && !PetHomeLandSysMgr::m_firstEnter)
            PetHomeLandSysMgr::ClearHomeLandData();
    } else if (reply.msgType == HomelandEnterSceneSC::MESSAGE) {
        PetHomeLandSysMgr::Arrive();
        if (!std::exchange(PetHomeLandSysMgr::m_firstEnter, true)) {
            PetHomeLandSysMgr::m_inHomeLandSys = true;  // reset if the first reply was unreadable
            Messenger::Broadcast(XwMacro::CAST_CITY_SHOW_HOMELAND, true);
            Messenger::Broadcast(XwMacro::CAST_SHOW_HOMELAND_COIN, true);
            // Some servers only send the boss when asked. Until then, it isn't on the map.
            if (!PetHomeLandDataMgr::m_homelandBossInfo.bossId) HttpMgr::HttpCmdRequest(HomelandBossInfoCS{});
        }
        HomeLandSwitchMap(reply.Read<HomelandEnterSceneSC>());
    }
}

void XwSceneDataMgr::OnAreaReward(const ReceiveAreaRewardSC& reply) { GetAreaRewardList(reply.areaReceivedRewards); }

void XwSceneDataMgr::OnTitles(const RankingTitleListSC& reply) {
    rangKingList = reply.titles;
    Messenger::Broadcast(XwMacro::CST_UPDATE_TITLE);
}

// ---- Data from the server
void XwSceneDataMgr::GetAreaRewardList(const std::string& ids) { m_AreaRewardIdList = ReadIds(ids); }
void XwSceneDataMgr::GetRecordSceneIdList(const std::string& ids) { m_RecordSceneIdList = ReadIds(ids); }
bool XwSceneDataMgr::CheckReceiveAreaReward(int sceneId) const {
    return std::ranges::count(m_AreaRewardIdList, sceneId);
}
bool XwSceneDataMgr::CheckRecordScene(int checkPointId) const {
    return std::ranges::count(m_RecordSceneIdList, checkPointId);
}
bool XwSceneDataMgr::IsBarrierUnlock(int barrierId) const { return std::ranges::count(m_barrierUnlockList, barrierId); }
void XwSceneDataMgr::AddUnlockBarrier(int barrierId) { m_barrierUnlockList.push_back(barrierId); }
bool XwSceneDataMgr::IsInMythicalAppearList(int enemyId) { return std::ranges::count(MythicalAppearList, enemyId); }

// ---- Teleports
void XwSceneDataMgr::SendTransmitMessage(int sceneId, Vec3 point, int checkPointId) {
    const auto go = [=] {
        BeginSceneChange();
        HttpMgr::HttpCmdWaitingRequest(EnterSceneCS{.sceneId = sceneId,
                                                    .x = point.x,
                                                    .y = point.y,
                                                    .z = point.z,
                                                    .dir = point.z,
                                                    .checkPointId = checkPointId});
    };
    // Leaving the catching zone uses up the ticket, also for players who leave from the home land. The zone's own exit,
    // to scene 0, has asked already.
    const int from = PetHomeLandSysMgr::GetSceneOutside();
    if (!sceneId || sceneId == from || GetAreaType(from) != SceneType_Safari) return go();
    XwQueryWindow::ShowQueryWindow(Text("SAFARI_LEAVE"), Text("SAFARI_LEAVE_ASK"), "", "", go, &CancelSceneChange);
}

void XwSceneDataMgr::SendHomeLandTransmitMessage(int areaId, int houseId, int checkPointId, Vec3 point) {
    BeginSceneChange();
    HttpMgr::HttpHomaLandWaitRequest(
        HomelandEnterSceneCS{.areaId = areaId,
                             .houseId = houseId,
                             .x = point.x,
                             .y = point.y,
                             .z = point.z,
                             .dir = point.z,
                             .checkPointId = houseId ? checkPointId : PetHomeLandDataMgr::GetBigAreaSceneId(areaId)});
}

void XwSceneDataMgr::TransmitToTargetForSceneId(int checkPointId) {
    const auto area = GetAreaInfo(checkPointId);
    if (!area) return;
    ClearRoute();
    SendTransmitMessage(checkPointId, TransferPos(*area), checkPointId);
}

bool XwSceneDataMgr::TransmitToTargetScene(int sceneId) {
    if (sceneId == 0) return false;
    if (!ContentConditionForCheckPointId(sceneId)) {
        const auto* portals = GetAreaPortalList(sceneId);
        const auto open =
            portals
                ? FindRow(*portals, [](const auto& portal) { return ContentConditionForCheckPointId(portal.m_areaId); })
                : nullptr;
        if (!open) {
            XwPopupWindow::ShowPopupWindow(Text("MAP_NOT_OPEN"));
            return false;
        }
        sceneId = open->m_areaId;
    }
    Instance->targetAreaInfo = GetAreaInfo(sceneId);
    if (Instance->m_isShowTransmitTips) Instance->ShowTransmit();
    else TransmitToTargetForSceneId(sceneId);
    return true;
}

bool XwSceneDataMgr::TransmitToArea(int areaId) {
    if (areaId == 0) return false;
    if (!ContentConditionForCheckPointId(areaId)) {
        XwPopupWindow::ShowPopupWindow(Text("MAP_NOT_OPEN"));
        return false;
    }
    SendTransmitMessage(areaId, PixelSceneDataMgr::GetTargetBornPoint(areaId), areaId);
    return true;
}

bool XwSceneDataMgr::ShowLockConditionTips(const XwLocalVNAreaInfo& area) {
    if (!IsContentCondition(area.m_unlockCondition)) return true;
    XwPopupWindow::ShowPopupWindow(Text("CHECK_POINT_UN_LOCK", area.m_areaName));
    return false;
}
bool XwSceneDataMgr::ShowLockConditionForCheckPoint(int checkPointId) {
    const auto area = GetAreaInfo(checkPointId);
    return area && ShowLockConditionTips(*area);
}

void XwSceneDataMgr::TransmitNearByTown() {
    const auto area = XwSceneMgr::Instance ? XwSceneMgr::Instance->GetAreaInfo() : nullptr;
    if (area) TransmitToTargetForSceneId(area->m_autoReturnAreaId);
}

void XwSceneDataMgr::ShowTransmit() {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("TRANSMIT_TO_TARGET"), Text("TRANSMIT"), Text("CANCEL"),
                                   Text("NEXT_TIME_NO_MORE"), Callback(this, &XwSceneDataMgr::TransmitToTarget),
                                   Callback(this, &XwSceneDataMgr::CancelTransmit),
                                   Callback(this, &XwSceneDataMgr::CheckNoLongerDisplay), true, false);
}

void XwSceneDataMgr::TransmitToTarget() {
    for (const char* window : {"XwGuildTask", "XwGuild"}) XwUISystem::Instance->DelUI(window);
    if (targetAreaInfo) TransmitToTargetForSceneId(targetAreaInfo->m_id);
}

void XwSceneDataMgr::CancelTransmit() {
    if (XwNavMeshTipPanel::Instance) XwNavMeshTipPanel::Instance->Hide();
    Messenger::Broadcast(XwMacro::CST_CLICK_CITY_TASK_ITEM, 0);
    ClearRoute();
    Messenger::Broadcast(XwMacro::E_SEEK_TO_PVP_NPC, 0, false);
}

bool XwSceneDataMgr::SeekTransmitPos(int areaId) { return XwSceneMgr::SeekTransmitPos(areaId); }
bool XwSceneDataMgr::SeekTransmitPos(const std::string& portalName) { return XwSceneMgr::SeekTransmitPos(portalName); }

void XwSceneDataMgr::SendVisitNpcMessage(int npcId, bool isGatherItem) {
    Instance->m_isCurrGatherTaskReq = isGatherItem;
    HttpMgr::HttpCmdWaitingRequest(VisitNPCCS{.npcId = npcId});
}

// ---- Settings
void XwSceneDataMgr::SetTransmitTipsShow() { m_isShowTransmitTips = Settings::GetInt(GetSettingsKey()) == 0; }
void XwSceneDataMgr::CheckNoLongerDisplay(bool neverAgain) {
    Settings::SetInt(GetSettingsKey(), int(neverAgain));
    m_isShowTransmitTips = !neverAgain;
}
