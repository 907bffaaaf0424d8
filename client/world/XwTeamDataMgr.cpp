#include "XwTeamDataMgr.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneMgr.h"
#include "XwTimerMgr.h"

using Mgr = XwTeamDataMgr;

namespace {

const TeamPlayer* Find(const TeamInfo& team, bool isCaptain) {
    for (const TeamPlayer& player : team.players)
        if ((player.id == team.masterId) == isCaptain) return &player;
    return nullptr;
}

}  // namespace

Mgr::XwTeamDataMgr() {
    OnReply(TeamKickOffCS::MESSAGE, [] {
        if (!IsCaptain()) XwPopupWindow::ShowPopupWindow(Text("TEAM_PVP_REPLACED"));
    });
}

const TeamInfo* Mgr::GetTeam() { return Instance->m_data.info ? &*Instance->m_data.info : nullptr; }
bool Mgr::IsExist(PlayerId playerId) {
    return GetTeam() && std::ranges::count(GetTeam()->players, playerId, &TeamPlayer::id) > 0;
}
bool Mgr::IsCaptain() { return GetTeam() && GetTeam()->masterId == XwPlayer::Instance->GetId(); }
const TeamPlayer* Mgr::GetCaptain() { return GetTeam() ? Find(*GetTeam(), true) : nullptr; }
const TeamPlayer* Mgr::GetTeammate() { return GetTeam() ? Find(*GetTeam(), false) : nullptr; }
void Mgr::SetDataNull() { Instance->m_data = {}; }

// ---- Walking together: on the map, the teammate follows the captain

void Mgr::InitTeamData(const TeamInfoSC& data) {
    const TeamPlayer* mate = GetTeammate();
    const PlayerId mateId = mate ? mate->id : PlayerId();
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
    if (!IsCaptain())
        return XwTimerMgr::StartTimer(XwTimerID::E_FOLLOW_CAPTAIN, FOLLOW_DELAY, {this, &Mgr::FollowCaptain});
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
