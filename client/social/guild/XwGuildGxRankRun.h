// Who has done how much for the guild: lately, and all in all.
#pragma once
#include "Component.h"
#include "guild_ranking_log_shop.h"

class KitGrid;

class XwGuildGxRankRun : public Component {
protected:
    void Created() override;

private:
    void Show(GetAllianceContributionRankSC ranks);
    void OnTab(Object& tab);
    void ShowList(bool isAll);

    GetAllianceContributionRankSC m_GuildGxRankData;
    Ref<KitGrid> m_rows;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwGuildGxRankRun, Component, m_rows, m_nothing, OnTab)
};
