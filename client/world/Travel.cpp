#include "Travel.h"

#include "AsyncLoadingScene.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneDataMgr.h"
#include "Texts.h"
#include "UICreateRolePanel.h"
#include "XwAvatarMgr.h"
#include "XwMainPlayerController.h"
#include "XwNavMeshTipPanel.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"
#include "home_land_boss.h"
#include "home_land_scene.h"
#include "named_places.h"
#include "player_account.h"
#include "skins.h"

using Scene = XwSceneDataMgr;

namespace {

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

Vec3 TransferPos(const XwLocalVNAreaInfo& area) {
    return area.m_checkPointTransferPos ? XwUtils::ParseVector3(*area.m_checkPointTransferPos) : Vec3();
}
bool IsMe(PlayerId playerId) { return playerId == XwPlayer::Instance->GetId(); }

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

void OnPositions(const ScenePosInfoSC& positions) {
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->UpdateOtherPlayerInfo(positions.playerPosInfo);
}

}  // namespace

XW_EARLY(Travel)
Travel::Travel() {
    OnReply(&Travel::OnScene);
    OnFightMessage(&Travel::SendInfo);
    OnReply(ScenePosInfoCS::MESSAGE, &OnPositions);
    OnReply(HomelandPosInfoCS::MESSAGE, &OnPositions);
    OnFightMessage(ScenePosInfoCS::MESSAGE, &OnPositions);
    OnReply(EnterSceneCS::MESSAGE, &Travel::OnTransmit);
    OnReply(HomelandEnterSceneSC::MESSAGE, &Travel::OnTransmit);
    OnReply(ChangeSkinIdCS::MESSAGE, &OnSkin);
    OnReply(&OnRename);
}

// ---- Messages from the server
void Travel::OnScene(const SceneSC& scene) {
    const auto& creation = UICreateRolePanel::v_Instance;
    if (creation && creation->v_IsCraeteRole) creation->F_RoleWalkToStart(scene);  // the new player walks out first
    else SendInfo(scene);
}

void Travel::SendInfo(const SceneSC& scene) {
    BeginSceneChange();
    // Tasks and maps can lead out of the home land, too.
    if (PetHomeLandSysMgr::m_inHomeLandSys) PetHomeLandSysMgr::ClearHomeLandData();
    Scene::Instance->SetScene(scene);
    EnterMap();
}

void Travel::HomeLandSwitchMap(const HomelandEnterSceneSC& scene) {
    BeginSceneChange();
    PetHomeLandSysMgr::m_inHomeLandSys = true;  // a refusal may have reset this
    PetHomeLandSysMgr::MHomeLandPosState = PetHomeLandDataMgr::GetPlayerPosState(scene.checkPointId);
    PetHomeLandDataMgr::m_scene = scene;
    Scene::Instance->SetScene(scene);
    EnterMap();
}

void Travel::EnterMap() {
    Messenger::Broadcast(XwMacro::CST_SWITCH_SCENE);
    if (PixelSceneDataMgr::Instance->m_haveEnterMapScene)
        PixelSceneDataMgr::Instance->SwitchMap(Scene::Instance->m_CurrentSceneId, TakePortal());
    else AsyncLoadingScene::LoadingScene("Map", true);
}

// The reply to a teleport matters only if it is a refusal, since the scene record comes separately. In the home land,
// the reply contains the scene record.
void Travel::OnTransmit(const RspMsgCntx& reply) {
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

// ---- Teleports
bool Travel::SendTransmitMessage(int sceneId, Vec3 point, int checkPointId) {
    if (StaysWithTeam(sceneId)) return false;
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
    if (!sceneId || sceneId == from || Scene::GetAreaType(from) != Scene::SceneType_Safari) go();
    else XwQueryWindow::ShowQueryWindow(Text("SAFARI_LEAVE"), Text("SAFARI_LEAVE_ASK"), "", "", go, &CancelSceneChange);
    return true;
}

void Travel::EnterHomeLand(int areaId, int houseId) {
    using Home = PetHomeLandSysMgr;
    if (StaysWithTeam(0)) return;
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // this may be called from any window
    Home::m_goal = {.areaId = areaId, .houseId = houseId};
    if (!std::exchange(Home::m_inHomeLandSys, true)) {
        Home::m_preSceneId = Scene::Instance->m_CurrentSceneId;
        if (const auto& player = XwMainPlayerController::m_self)
            Home::m_prePos = {float(player->GetCurrCol()), float(player->GetCurrRow())};
    }
    SendHomeLandTransmitMessage(areaId, houseId, PetHomeLandDataMgr::GetRealSceneIdByAreaId(areaId, houseId), {});
}
void Travel::LeaveHomeLand() {
    using Home = PetHomeLandSysMgr;
    SendTransmitMessage(Home::m_preSceneId, Home::m_prePos, Home::m_preSceneId);
}
void Travel::SendHomeLandTransmitMessage(int areaId, int houseId, int checkPointId, Vec3 point) {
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

void Travel::TransmitToTargetForSceneId(int checkPointId) {
    const auto area = Scene::GetAreaInfo(checkPointId);
    if (!area || !SendTransmitMessage(checkPointId, TransferPos(*area), checkPointId)) return;
    ClearRoute();
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
}

bool Travel::TransmitToTargetScene(int sceneId) {
    if (sceneId == 0) return false;
    if (!Scene::ContentConditionForCheckPointId(sceneId)) {
        const auto* portals = Scene::GetAreaPortalList(sceneId);
        const auto open =
            portals
                ? FindRow(*portals,
                          [](const auto& portal) { return Scene::ContentConditionForCheckPointId(portal.m_areaId); })
                : nullptr;
        if (!open) {
            XwPopupWindow::ShowPopupWindow(Text("MAP_NOT_OPEN"));
            return false;
        }
        sceneId = open->m_areaId;
    }
    return XwSceneMgr::SeekTransmit(sceneId);
}

bool Travel::TransmitToArea(int areaId) {
    if (areaId == 0) return false;
    if (!Scene::ContentConditionForCheckPointId(areaId)) {
        XwPopupWindow::ShowPopupWindow(Text("MAP_NOT_OPEN"));
        return false;
    }
    return SendTransmitMessage(areaId, PixelSceneDataMgr::GetTargetBornPoint(areaId), areaId);
}

bool Travel::ShowLockConditionTips(const XwLocalVNAreaInfo& area) {
    if (!Scene::IsContentCondition(area.m_unlockCondition)) return true;
    XwPopupWindow::ShowPopupWindow(Text("CHECK_POINT_UN_LOCK", area.m_areaName));
    return false;
}
bool Travel::ShowLockConditionForCheckPoint(int checkPointId) {
    const auto area = Scene::GetAreaInfo(checkPointId);
    return area && ShowLockConditionTips(*area);
}

bool Travel::StaysWithTeam(int sceneId) {
    const auto& player = XwMainPlayerController::m_self;
    const auto map = PixelSceneDataMgr::Instance->GetCurrMapContext();
    // Outside the valley, players are free even if their team counts as being there: they may not have arrived yet, or
    // the valley's map may be damaged.
    if (!player || !map || map->m_id != Named::VALLEY_FOR_TWO) return false;
    const char* reason = player->m_isCaptain && sceneId != map->m_id ? "TEAM_STAYS_ON_MAP"
                         : player->IsTeamMember()                    ? "TEAM_FOLLOWS_CAPTAIN"
                                                                     : nullptr;
    if (reason) XwPopupWindow::ShowPopupWindow(Text(reason));
    return reason;
}

void Travel::TransmitNearByTown() {
    const auto area = XwSceneMgr::Instance ? XwSceneMgr::Instance->GetAreaInfo() : nullptr;
    if (area) TransmitToTargetForSceneId(area->m_autoReturnAreaId);
}

void Travel::ShowTransmit() {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("TRANSMIT_TO_TARGET"), Text("TRANSMIT"), Text("CANCEL"),
                                   Text("NEXT_TIME_NO_MORE"), Callback(this, &Travel::TransmitToTarget),
                                   Callback(this, &Travel::CancelTransmit),
                                   Callback(&*Scene::Instance, &Scene::CheckNoLongerDisplay), true, false);
}

void Travel::TransmitToTarget() {
    if (targetAreaInfo) TransmitToTargetForSceneId(targetAreaInfo->m_id);
}

void Travel::CancelTransmit() {
    if (XwNavMeshTipPanel::Instance) XwNavMeshTipPanel::Instance->Hide();
    Messenger::Broadcast(XwMacro::CST_CLICK_CITY_TASK_ITEM, 0);
    ClearRoute();
    Messenger::Broadcast(XwMacro::E_SEEK_TO_PVP_NPC, 0, false);
}

UI_ROUTE(OPENUI_AREA, areaId) { Travel::TransmitToTargetForSceneId(int(areaId)); }
UI_ROUTE(OPENUI_TOWN) { Travel::TransmitNearByTown(); }
