// Base class of windows that lead to fights of one against one. The player's team is on the left, the opponent on the
// right.
// In a template: <MatchRoom title="#REAL_PVP_TITLE"><XwRealPvpWindow/></MatchRoom>
#pragma once
#include "XwMatchSide.h"
#include "XwMatchWindow.h"
#include "combat_platform.h"

class XwMatchRoom : public XwMatchWindow {
public:
    virtual void OnClickStartMatch() = 0;
    virtual void OnClickTeam() = 0;
    virtual void OnClickRule() = 0;

protected:
    void Created() override;
    void Enabled() override { ShowOwn(); }  // the creatures may have grown while another window covered this one
    // Shows the player, their score and their team. Also called when a line-up has changed.
    virtual void ShowOwn() {}
    void ShowSearch(bool isOn) override;
    void ShowSeconds(int seconds) override;
    void Present(const PVPGetBattleSC& fight) override;
    void FightOver() override;
    void OnExit(const PVPRingExitSC& exit);  // the player has left, or the owner has removed them

    Ref<XwMatchSide> m_own, m_opponent;
    Ref<KitLabel> m_openTimes, m_leftTimes;
    Ref<Object> m_idle;  // buttons that are hidden during a search

private:
    Ref<Object> m_search, m_versus;
    Ref<KitLabel> m_searchTime;
    XW_TEMPLATE(XwMatchRoom, XwMatchWindow, m_own, m_opponent, m_openTimes, m_leftTimes, m_idle, m_search, m_versus,
                m_searchTime, OnClickStartMatch, OnClickTeam, OnClickRule)
};
