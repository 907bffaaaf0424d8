// How a visit of a dungeon for two ends: with what has been done, with both agreeing to go, or because one is gone.
#pragma once
#include "Component.h"
#include "team_dungeon.h"

class KitLabel;
class KitSprite;

// What was done; after a while both are outside.
class XwDupFinishWin : public Component {
public:
    static void CreateWin(const DoubleZoneFinishRewardSC& result);

private:
    void TimeGo();
    void Leave();

    int m_left = 8;  // seconds
    Refs<KitSprite> m_icons;
    Refs<KitLabel> m_names;  // the captain, the other one
    Ref<KitSprite> Grade;
    Ref<KitLabel> LbIntegral, LbPattern, LbKillBoss, LbTimeCoss, LbCloseTime;
    XW_TEMPLATE(XwDupFinishWin, Component, m_icons, m_names, Grade, LbIntegral, LbPattern, LbKillBoss, LbTimeCoss,
                LbCloseTime, Leave)
};

// Shall they leave? The captain can do it at once.
class XwDupFinishTip : public Component {
public:
    static Ref<Object> CreateWin();

protected:
    void Created() override;

private:
    void OnAnswered() { Destroy(GetObject()); }  // by either of them
    void Answer(bool yes);
    void EnterBtnClick() { Answer(true); }
    void CancelBtnClick() { Answer(false); }
    void ImmediateBtnClick();

    Ref<KitLabel> m_tip;
    Ref<Object> m_enterBtn, m_immediateBtn;
    XW_TEMPLATE(XwDupFinishTip, Component, m_tip, m_enterBtn, m_immediateBtn, EnterBtnClick, CancelBtnClick,
                ImmediateBtnClick)
};

// The other one has lost the connection: how long to wait for him.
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
