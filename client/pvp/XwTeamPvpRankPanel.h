// The rankings of fights of two against two, on this server and on all servers. Also shows that of fights with
// borrowed creatures, without tabs.
#pragma once
#include "Component.h"
#include "RankingBoard.h"
#include "rankings.h"

class KitToggle;
class XwRankRows;

class XwTeamPvpRankPanel : public Component {
public:
    void SendRankType(RankingBoard type);

protected:
    void Created() override;

private:
    void OnBoard(const RankInfoSC& reply);
    void OnTab();
    void CloseWindow();

    RankingBoard m_rankType = RankingBoard::TEAM;
    Refs<KitToggle> m_tabs;
    Ref<XwRankRows> m_ranking;
    XW_TEMPLATE(XwTeamPvpRankPanel, Component, m_tabs, m_ranking, OnTab, CloseWindow)
};
