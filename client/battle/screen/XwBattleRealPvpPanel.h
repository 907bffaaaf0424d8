// Shows how long the player, and then the opponents, may still choose in this round of a live fight. Broadcasts
// RTP_OP_TIME_OUT when the time is up.
#pragma once
#include "Component.h"

class KitLabel;

class XwBattleRealPvpPanel : public Component {
protected:
    void Created() override;

private:
    void ResetRound(int);
    void ShowSelfCountDown(bool show);
    void ShowOpponentCountDown(bool show);
    void HideCountDown();
    void StopCounting();
    void UpdateCountDown();
    Routine CountDownSelf();
    Routine CountDownOpponent();

    Ref<KitLabel> m_leftLbl;
    int CST_MAX_COUNT_DOWN = 10, m_countDown = 10;  // seconds
    double m_lastRealTime = 0;                      // start of the round, as in Time::Real()
    XW_TEMPLATE(XwBattleRealPvpPanel, Component, m_leftLbl)
};
