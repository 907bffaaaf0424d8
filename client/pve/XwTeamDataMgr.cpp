#include "XwTeamDataMgr.h"

#include "Engine.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwAdvenConfirmWin.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwMainPlayerController.h"
#include "XwMatchWindow.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwTimerMgr.h"
#include "named_places.h"

using Mgr = XwTeamDataMgr;

namespace {

const TeamPlayer* Find(const TeamInfo& team, bool isCaptain) {
    for (const TeamPlayer& player : team.players)
        if ((player.id == team.masterId) == isCaptain) return &player;
    return nullptr;
}

}  // namespace

Mgr::XwTeamDataMgr() {
    OnReply(TeamProposeStartCS::MESSAGE, &Mgr::OnAdventure);
    OnReply(&Mgr::OnAnswer);
    OnReply(TeamKickOffCS::MESSAGE, [] {
        if (!IsCaptain()) XwPopupWindow::ShowPopupWindow(Text("TEAM_PVP_REPLACED"));
    });
}

const TeamInfo* Mgr::GetTeam() { return Instance->m_data.info ? &*Instance->m_data.info : nullptr; }
bool Mgr::IsExist(int playerId) {
    return GetTeam() && std::ranges::count(GetTeam()->players, playerId, &TeamPlayer::id) > 0;
}
bool Mgr::IsCaptain() { return GetTeam() && GetTeam()->masterId == XwPlayer::Instance->GetId(); }
const TeamPlayer* Mgr::GetCaptain() { return GetTeam() ? Find(*GetTeam(), true) : nullptr; }
const TeamPlayer* Mgr::GetTeammate() { return GetTeam() ? Find(*GetTeam(), false) : nullptr; }
void Mgr::SetDataNull() { Instance->m_data = {}; }

// ---- Walking together: on the map, the teammate follows the captain

void Mgr::InitTeamData(const TeamInfoSC& data) {
    const TeamPlayer* mate = GetTeammate();
    const int mateId = mate ? mate->id : 0;
    const TeamInfoSC before = std::exchange(m_data, data);
    if (!GetTeammate() || GetTeammate()->id != mateId) m_isReady = false;  // until the server sends the new state
    const bool walked = before.info && before.info->start, walks = data.info && data.info->start;
    if (XwMainPlayerController::m_self && walks != walked) {
        if (walks) JoinFollow();
        else CancelFollow(*before.info);
    }
    Messenger::Broadcast(data.info ? XwMacro::E_TEAM_EXIST_STATE : XwMacro::E_TEAM_OUT_STATE);
}

void Mgr::JoinFollow() {
    constexpr float FOLLOW_DELAY = 1.3f;
    if (!IsCaptain()) return XwTimerMgr::StartTimer(XwTimerID::E_UNKOWN_1, FOLLOW_DELAY, {this, &Mgr::FollowCaptain});
    XwMainPlayerController::m_self->SetTeamState(true, true, {});
    const TeamPlayer* mate = GetTeammate();
    if (!mate || !XwSceneMgr::Instance) return;
    XwSceneMgr::Instance->CreateAddTeamMeber(XwMainPlayerController::m_self, mate->id);
    GetScenePlayerInfoCS request;
    request.playerId.push_back(mate->id);
    HttpMgr::HttpCmdRequest(request);
}
void Mgr::FollowCaptain() {
    const bool walks = GetTeam() && GetTeam()->start;  // the team may have ended in the meantime
    if (!walks || !XwMainPlayerController::m_self || !GetCaptain() || !XwSceneMgr::Instance) return;
    XwMainPlayerController::m_self->SetTeamState(true, false,
                                                 XwSceneMgr::Instance->GetControllerById(GetCaptain()->id));
}

void Mgr::CancelFollow(const TeamInfo& team) {
    XwMainPlayerController::m_self->SetTeamState(false, false, {});
    const TeamPlayer* mate = Find(team, false);
    if (team.masterId != XwPlayer::Instance->GetId() || !mate || !XwSceneMgr::Instance) return;
    if (const auto figure = XwSceneMgr::Instance->GetTeamMeberById(mate->id))
        figure->SetTeamState(false, false, {});  // the next poll replaces it, at the player's real position
}

// ---- Setting out

bool Mgr::IsBusy() {
    const auto searches = [](const Ref<XwMatchWindow>& window) { return window->IsSearching(); };
    return XwBattleDataMgr::IsInBattleScene() || XwBattleManager::IsBeginning() ||
           std::ranges::any_of(Engine::FindAll<XwMatchWindow>(), searches);
}
void Mgr::OnAdventure() {
    if (!GetTeam() || IsCaptain()) return;
    const bool isBusy = XwBattleDataMgr::IsInBattleScene() || XwOtherPlayerController::MustKeepStill() ||
                        Engine::FindOne<XwMatchWindow>();
    if (!isBusy) return XwAdvenConfirmWin::CreateWin();
    XwPopupWindow::ShowPopupWindow(Text("TEAM_CALLS_YOU"));
    HttpMgr::HttpCmdRequest(TeamConfirmCS{.confirm = false});
}
void Mgr::OnAnswer(const TeamConfirmSC& answer) {
    Messenger::Broadcast(XwMacro::E_TEAM_CLOSE_ADVENWIN);
    if (answer.confirm) XwSceneDataMgr::TransmitToArea(Named::VALLEY_FOR_TWO);
    else if (answer.id && answer.id != XwPlayer::Instance->GetId())  // some servers don't say who has answered
        XwPopupWindow::ShowPopupWindow(Text("TEAM_MATE_CANT_COME"));
}
