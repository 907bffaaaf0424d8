#include "XwDupWindows.h"

#include "Difficulties.h"
#include "WindowKit.h"
#include "XwDupMgr.h"
#include "XwPlayer.h"
#include "XwTeamDataMgr.h"
#include "XwUtils.h"
#include "scene_players.h"

XW_COMPONENT(XwDupFinishWin)
XW_COMPONENT(XwDupFinishTip)
XW_COMPONENT(XwDupBreakTipWin)

namespace {

std::string GetTime(int seconds) {
    const auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return two(seconds / 3600) + ":" + two(seconds / 60 % 60) + ":" + two(seconds % 60);
}

// In front of all windows that are open, since the other player waits.
Ref<Object> MakeInFront(const char* path) {
    const Ref<Object> made = Make(path);
    XwCommon::F_SetCameraDepthToMax(made);
    return made;
}

}  // namespace

// ---- The result

void XwDupFinishWin::CreateWin(const DoubleZoneFinishRewardSC& result) {
    const Ref<Object> made = Make("Windows/DupFinishWindow");
    if (!made) return;
    const auto window = made->Get<XwDupFinishWin>();
    const TeamPlayer self{.name = XwPlayer::Instance->m_name, .icon = XwPlayer::Instance->GetPortrait()};
    const TeamPlayer* players[] = {XwTeamDataMgr::GetCaptain() ? XwTeamDataMgr::GetCaptain() : &self,
                                   XwTeamDataMgr::GetTeammate()};
    for (size_t side = 0; side < std::size(players); ++side) {
        SetActive(window->m_icons[side], players[side] != nullptr);
        if (!players[side]) continue;
        XwCommon::ShowPortrait(window->m_icons[side], players[side]->icon);
        window->m_names[side]->SetText(players[side]->name);
    }
    window->LbPattern->SetText(Difficulties::GetName(result.diff));
    window->LbIntegral->SetText(std::to_string(result.score));
    window->LbKillBoss->SetText(Format(
        "{0}/{1}", result.kill, XwDupMgr::GetInstance() ? XwDupMgr::GetInstance()->GetTotalBoss() : result.kill));
    window->LbTimeCoss->SetText(GetTime(result.time));
    window->Grade->SetSpriteName("medal_" + std::to_string(std::clamp(result.grade, 1, 3)));
    window->Invoke(&XwDupFinishWin::TimeGo, 0, 1);
}
void XwDupFinishWin::TimeGo() {
    LbCloseTime->SetText(Text("DUP_FINISH_TIME_CLOSE", std::max(0, m_left)));
    if (m_left-- > 0) return;
    CancelInvoke(&XwDupFinishWin::TimeGo);
    Leave();
}
void XwDupFinishWin::Leave() {
    HttpMgr::HttpCmdWaitingRequest(EnterSceneCS{});  // the player is outside by now
    Destroy(GetObject());
}

// ---- The proposal to leave

Ref<Object> XwDupFinishTip::CreateWin() { return MakeInFront("Windows/DupFinishTipWin"); }
void XwDupFinishTip::Created() {
    OnReply(DoubleZoneFinishConfirmSC::MESSAGE, &XwDupFinishTip::OnAnswered);
    const bool leads = XwTeamDataMgr::IsCaptain();
    SetActive(m_enterBtn, !leads);
    SetActive(m_immediateBtn, leads);
    m_tip->SetText(Text(leads ? "DUNGEON_LEAVE_AS_CAPTAIN" : "DUNGEON_LEAVE_AS_MATE"));
}

void XwDupFinishTip::Answer(bool yes) { HttpMgr::HttpCmdWaitingRequest(DoubleZoneFinishConfirmCS{.confirm = yes}); }
void XwDupFinishTip::ImmediateBtnClick() {
    HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{}, true);
    Destroy(GetObject());
}

// ---- Waiting for the other player to reconnect

Ref<Object> XwDupBreakTipWin::CreateWin() { return MakeInFront("Windows/DupBreakTipWin"); }
void XwDupBreakTipWin::Created() {
    if (const int seconds = XwUtils::ParseInt(Text("DUP_BREAK_TIME_NUM")); seconds > 0) m_left = seconds;
    Invoke(&XwDupBreakTipWin::TimeGo, 0.1f, 1);
}
void XwDupBreakTipWin::TimeGo() {
    if (m_left < 1) return Exit(false);
    LbTime->SetText(GetTime(m_left--));
}
void XwDupBreakTipWin::Exit(bool isEscape) {
    CancelInvoke(&XwDupBreakTipWin::TimeGo);
    HttpMgr::HttpCmdWaitingRequest(TeamOverCS{.escape = isEscape});
}
