#include "XwGuildGxRankRun.h"

#include "GuildSigns.h"
#include "WindowKit.h"

XW_COMPONENT(XwGuildGxRankRun)

void XwGuildGxRankRun::Created() {
    OnReply(&XwGuildGxRankRun::Show);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_GUILD_MSG_9023, 0);
}
void XwGuildGxRankRun::Show(GetAllianceContributionRankSC ranks) {
    m_GuildGxRankData = std::move(ranks);
    ShowList(false);
}
void XwGuildGxRankRun::OnTab(Object& tab) { ShowList(tab.GetSiblingIndex() == 1); }
void XwGuildGxRankRun::ShowList(bool isAll) {
    const auto& list = isAll ? m_GuildGxRankData.rankInfo2 : m_GuildGxRankData.rankInfo1;
    SetActive(m_nothing, list.empty());
    m_rows->Fill<Object>("Guild/MeritRow", list, [&](Object& row, const PlayerAllianceRankInfo& who) {
        GuildSigns::ShowRank(row, who.sort);
        if (who.player) {
            XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), who.player->iconUrl);
            GuildSigns::SetLabelText(row, "Name", who.player->name);
            GuildSigns::SetLabelText(row, "Level", Text("LEVEL", who.player->lv));
        }
        GuildSigns::SetLabelText(
            row, "Merit",
            Text(isAll ? "GUILD_GAVE_IN_ALL" : "GUILD_GAVE_LATELY") + " " + std::to_string(who.contribution));
    });
    m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition();
}
