// Dialogs at the end of a visit to the valley for two: the result, the proposal to leave, and the wait for a player who
// is disconnected.
#pragma once
#include "Component.h"
#include "valley_for_two.h"

class KitLabel;
class KitSprite;

// The result. Closes by itself, and the player leaves the valley.
class XwDupFinishWin : public Component {
public:
    static void CreateWin(const DoubleZoneFinishRewardSC& result);

private:
    void TimeGo();
    void Leave();

    int m_left = 8;  // seconds
    Refs<KitSprite> m_icons;
    Refs<KitLabel> m_names;  // captain, teammate
    Ref<KitSprite> Grade;
    Ref<KitLabel> LbIntegral, LbPattern, LbKillBoss, LbTimeCoss, LbCloseTime;
    XW_TEMPLATE(XwDupFinishWin, Component, m_icons, m_names, Grade, LbIntegral, LbPattern, LbKillBoss, LbTimeCoss,
                LbCloseTime, Leave)
};

// The captain proposes to leave, and the teammate has to agree. The captain can also leave immediately.
class XwDupFinishTip : public Component {
public:
    static Ref<Object> CreateWin();

protected:
    void Created() override;

private:
    void OnAnswered() { Destroy(GetObject()); }  // by either player
    void Answer(bool yes);
    void EnterBtnClick() { Answer(true); }
    void CancelBtnClick() { Answer(false); }
    void ImmediateBtnClick();

    Ref<KitLabel> m_tip;
    Ref<Object> m_enterBtn, m_immediateBtn;
    XW_TEMPLATE(XwDupFinishTip, Component, m_tip, m_enterBtn, m_immediateBtn, EnterBtnClick, CancelBtnClick,
                ImmediateBtnClick)
};

// Shown while the other player is disconnected, with the time that is left for them to return.
class XwDupBreakTipWin : public Component {
public:
    static Ref<Object> CreateWin();

protected:
    void Created() override;

private:
    void TimeGo();
    void Exit(bool isEscape);
    void ExitBtnClick() { Exit(true); }

    int m_left = 60;  // seconds
    Ref<KitLabel> LbTime;
    XW_TEMPLATE(XwDupBreakTipWin, Component, LbTime, ExitBtnClick)
};
