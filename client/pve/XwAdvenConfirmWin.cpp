#include "XwAdvenConfirmWin.h"

#include "Engine.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwMatchWindow.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwTeamDataMgr.h"
#include "XwUtils.h"
#include "named_places.h"

XW_COMPONENT(XwAdvenConfirmWin)

void XwAdvenConfirmWin::CreateWin() { Make("Windows/AdvenConfirmWin"); }

void XwAdvenConfirmWin::OnAdventure() {
    if (!XwTeamDataMgr::IsInTeam() || XwTeamDataMgr::IsCaptain()) return;
    const bool isBusy = XwBattleDataMgr::IsInBattleScene() || XwOtherPlayerController::MustKeepStill() ||
                        Engine::FindOne<XwMatchWindow>();
    if (!isBusy) return CreateWin();
    XwPopupWindow::ShowPopupWindow(Text("TEAM_CALLS_YOU"));
    HttpMgr::HttpCmdRequest(TeamConfirmCS{.confirm = false});
}
void XwAdvenConfirmWin::OnAnswer(const TeamConfirmSC& answer) {
    Messenger::Broadcast(XwMacro::E_TEAM_CLOSE_ADVENWIN);
    if (answer.confirm) Travel::TransmitToArea(Named::VALLEY_FOR_TWO);
    else if (answer.id && answer.id != XwPlayer::Instance->GetId())  // some servers don't say who has answered
        XwPopupWindow::ShowPopupWindow(Text("TEAM_MATE_CANT_COME"));
}

void XwAdvenConfirmWin::Created() {
    Messenger::AddListener(XwMacro::E_TEAM_CLOSE_ADVENWIN, this, &XwAdvenConfirmWin::CloseCurWin);
    const auto show = [](const TeamPlayer* player, const Ref<KitSprite>& icon, const Ref<KitLabel>& name) {
        if (!player) return;
        XwCommon::ShowPortrait(icon, player->icon);
        name->SetText(player->name);
    };
    show(XwTeamDataMgr::GetCaptain(), Icon1, LbName1);
    show(XwTeamDataMgr::GetTeammate(), Icon2, LbName2);
    SetActive(ConfirmBtn, !XwTeamDataMgr::IsCaptain());
    m_closeTime = XwUtils::ParseInt(Text("TEAM_ADVEN_TIME_OVER_NUM"));
    LbLeaveTime->SetText(Text("TEAM_ADVEN_TIME_OVER_TIP", m_closeTime));
    Invoke(&XwAdvenConfirmWin::TimeGo, 1, 1);
}

void XwAdvenConfirmWin::TimeGo() {
    LbLeaveTime->SetText(Text("TEAM_ADVEN_TIME_OVER_TIP", std::max(0, --m_closeTime)));
    if (m_closeTime > 0 && XwTeamDataMgr::GetTeammate()) return;  // otherwise the time is up, or the teammate has left
    CancelInvoke(&XwAdvenConfirmWin::TimeGo);
    if (XwTeamDataMgr::IsCaptain()) XwPopupWindow::ShowPopupWindow(Text("INVITE_BUSY_TIPS"));
    Answer(false);
}

void XwAdvenConfirmWin::Answer(bool yes) { HttpMgr::HttpCmdWaitingRequest(TeamConfirmCS{.confirm = yes}); }
void XwAdvenConfirmWin::CloseCurWin() { Destroy(GetObject()); }
