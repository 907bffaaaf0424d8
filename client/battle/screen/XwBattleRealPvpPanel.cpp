#include "XwBattleRealPvpPanel.h"

#include "Engine.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwBattleRealPvpPanel)

using Panel = XwBattleRealPvpPanel;

void Panel::Created() {
    if (!XwBattleDataMgr::IsRealPvp()) return;
    CST_MAX_COUNT_DOWN = XwBattleDataMgr::IsMultySide() ? 15 : 10;
    Messenger::AddListener(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, this, &Panel::ShowSelfCountDown);
    Messenger::AddListener(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, this, &Panel::ShowOpponentCountDown);
    Messenger::AddListener(XwMacro::RTP_HIDE_COUNT_DOWN, this, &Panel::HideCountDown);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &Panel::ResetRound);
    Messenger::AddListener(XwMacro::CST_BATTLE_RESET_COUNT_DOWN, this, &Panel::ResetRound);
}

void Panel::ResetRound(int) {
    m_countDown = CST_MAX_COUNT_DOWN;
    m_lastRealTime = Time::Real();
}

void Panel::UpdateCountDown() {
    m_countDown = std::max(0, int(float(CST_MAX_COUNT_DOWN) + m_lastRealTime - Time::Real()));
}

void Panel::StopCounting() {
    StopRoutine(&Panel::CountDownSelf);
    StopRoutine(&Panel::CountDownOpponent);
}

void Panel::ShowSelfCountDown(bool show) {
    StopCounting();
    if (!show) return ShowOpponentCountDown(true);
    ResetRound(0);
    m_leftLbl->SetText(Text("OUR_BATTLE_LEFT_TIMEING_COUNT", m_countDown));
    StartRoutine(&Panel::CountDownSelf);
}

void Panel::ShowOpponentCountDown(bool show) {
    if (!show) return HideCountDown();
    StopCounting();
    StartRoutine(&Panel::CountDownOpponent);
}

void Panel::HideCountDown() {
    StopCounting();
    m_leftLbl->SetText(Text("BATTLE_IS_RUNNING"));
}

Routine Panel::CountDownSelf() {
    do {
        co_await NextFrame();
        UpdateCountDown();
        m_leftLbl->SetText(Text("OUR_BATTLE_LEFT_TIMEING_COUNT", m_countDown));
    } while (m_countDown > 0);
    Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
}

// Continues the countdown of the round. In fights of more than two players, its end also ends the wait for the others.
Routine Panel::CountDownOpponent() {
    co_await Seconds(0.3f);
    const bool hasTime = m_countDown > 0;
    for (; m_countDown > 0; UpdateCountDown()) {
        m_leftLbl->SetText(Text("ENMEY_BATTLE_LEFT_TIMEING_COUNT", m_countDown));
        co_await NextFrame();
    }
    m_leftLbl->SetText(Text("SOMEBODY_IS_LATE"));
    if (!hasTime) co_return;
    if (XwBattleDataMgr::IsRoyalPvp() || XwBattleDataMgr::IsTeamPvp()) Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
}
