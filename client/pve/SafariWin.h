// The entrance to the catching zone: its weekly ranking, the rewards, and tickets.
#pragma once
#include "XwUIWindow.h"
#include "rankings.h"

class KitGrid;
class KitLabel;
class XwRankRows;

class SafariWin : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnRanks(const RankInfoSC& ranks);
    void ShowTickets();
    void OnLineUp();
    void OnTeam(const std::string& team);
    void OnShop();
    void OnEnter();
    void Enter();
    void Buy(int count);

    Ref<XwRankRows> m_ranks;
    Ref<KitGrid> m_rewards;
    Ref<KitLabel> m_tickets;
    XW_TEMPLATE(SafariWin, XwUIWindow, m_ranks, m_rewards, m_tickets, OnLineUp, OnShop, OnEnter)
};

class SafariRewardItem : public Component {
public:
    void Show(const XwSafariRewardData& reward);

private:
    Ref<KitLabel> m_places;
    Ref<KitGrid> m_gifts;
    XW_TEMPLATE(SafariRewardItem, Component, m_places, m_gifts)
};
