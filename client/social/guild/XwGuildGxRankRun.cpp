#include "XwGuildGxRankRun.h"

#include "GuildSigns.h"
#include "WindowKit.h"

XW_COMPONENT(XwGuildGxRankRun)

void XwGuildGxRankRun::Created() {
    OnReply(&XwGuildGxRankRun::OnRanks);
    OnNextDay(&XwGuildGxRankRun::Request);  // the recent contributions start over every week
    Request();
}
void XwGuildGxRankRun::Request() { HttpMgr::HttpCmdWaitingRequest(GetAllianceContributionRankCS{}); }
void XwGuildGxRankRun::OnRanks(GetAllianceContributionRankSC ranks) {
    m_GuildGxRankData = std::move(ranks);
    ShowList();
}
void XwGuildGxRankRun::OnTab(int isTotal) {
    m_isTotal = isTotal;
    ShowList();
}
void XwGuildGxRankRun::ShowList() {
    const auto& list = m_isTotal ? m_GuildGxRankData.rankInfo2 : m_GuildGxRankData.rankInfo1;
    SetActive(m_nothing, list.empty());
    m_rows->Fill<Object>("Guild/MeritRow", list, [this](Object& row, const PlayerAllianceRankInfo& member) {
        GuildSigns::ShowRank(row, member.sort);
        if (member.player) {
            XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), member.player->iconUrl);
            GuildSigns::SetLabelText(row, "Name", member.player->name);
            GuildSigns::SetLabelText(row, "Level", Text("LEVEL", member.player->lv));
        }
        const std::string period = Text(m_isTotal ? "GUILD_GAVE_IN_ALL" : "GUILD_GAVE_LATELY");
        GuildSigns::SetLabelText(row, "Merit", period + " " + std::to_string(member.contribution));
    });
    m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition();
}
