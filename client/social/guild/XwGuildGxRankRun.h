// The window that ranks the members by their contribution to the guild, recently and in total.
#pragma once
#include "Component.h"
#include "guild_rankings.h"

class KitGrid;

class XwGuildGxRankRun : public Component {
protected:
    void Created() override;

private:
    void Request();
    void OnRanks(GetAllianceContributionRankSC ranks);
    void OnTab(int isTotal);
    void ShowList();

    GetAllianceContributionRankSC m_GuildGxRankData;
    bool m_isTotal = false;  // which tab is selected
    Ref<KitGrid> m_rows;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwGuildGxRankRun, Component, m_rows, m_nothing, OnTab)
};
