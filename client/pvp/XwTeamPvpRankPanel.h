// Who is best at fights of two against two, on this server and everywhere; or at another kind.
#pragma once
#include "Component.h"
#include "arena_rankings_gyms.h"

class KitToggle;
class XwRankRows;

class XwTeamPvpRankPanel : public Component {
public:
    enum RankType { E_CURR_SERVER = 12, E_ALL_SERVER = 32, E_BORROWED = 15 };
    void SendRankType(RankType type);
    void ShowOnly(RankType type);

protected:
    void Created() override;

private:
    void OnBoard(const RankInfoSC& reply);
    void OnTab();
    void CloseWindow();

    RankType m_rankType = E_CURR_SERVER;
    Refs<KitToggle> m_tabs;
    Ref<XwRankRows> m_ranking;
    XW_TEMPLATE(XwTeamPvpRankPanel, Component, m_tabs, m_ranking, OnTab, CloseWindow)
};
