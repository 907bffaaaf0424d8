#include "XwGuildRankRun.h"

#include "GuildSigns.h"
#include "LoginServer.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwConfig.h"

XW_COMPONENT(XwGuildRankRun)

void XwGuildRankRun::Created() {
    OnReply(&XwGuildRankRun::Show);
    HttpMgr::HttpCmdWaitingRequest(AllianceRankingCS{});
}
// For members, a list of this server begins with their own guild. If it is ranked, it also appears at its rank.
static bool BeginsWithOwn(const AllianceRankingInfo& list) {
    return list.scope == 0 && UnionDataLogic::IsJoinUnion() && !list.rankings.empty();
}
void XwGuildRankRun::Show(AllianceRankingSC reply) {
    m_rankings = std::move(reply.items);
    for (AllianceRankingInfo& list : m_rankings)
        std::ranges::stable_sort(list.rankings.begin() + BeginsWithOwn(list), list.rankings.end(), {},
                                 &AllianceRanking::sort);
    ShowList();
}

RowPtr<AllianceRankingInfo> XwGuildRankRun::Find(Scope scope) const {
    return FindRow(m_rankings, [&](const auto& list) { return list.getType == m_kind && list.scope == scope; });
}
XwGuildRankRun::Scope XwGuildRankRun::GetScope() const { return Find(ALL) ? m_scope : LOCAL; }
void XwGuildRankRun::ShowList() {
    const auto list = Find(GetScope()), local = Find(LOCAL);
    rec::List<AllianceRanking> guilds = list ? list->rankings : rec::List<AllianceRanking>();
    if (list && BeginsWithOwn(*list)) guilds.erase(guilds.begin());
    const bool hasOwn = list && local && BeginsWithOwn(*local);
    SetActive(m_scopes, bool(Find(ALL)));
    SetActive(m_nothing, guilds.empty() && !hasOwn);
    m_rows->Fill<Object>("Guild/RankRow", guilds,
                         [&](Object& row, const AllianceRanking& guild) { ShowRow(row, guild); });
    m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition();
    SetActive(m_own, hasOwn);
    if (!hasOwn) return;
    AllianceRanking own = local->rankings.front();
    if (GetScope() == ALL) {
        const auto there = FindRow(
            guilds, [&](const auto& guild) { return guild.name == own.name && guild.rankScore == own.rankScore; });
        own.sort = there ? there->sort : 0;
    }
    ShowRow(*m_own, own);
}
void XwGuildRankRun::ShowRow(Object& row, const AllianceRanking& guild) const {
    const std::string server = GetScope() == ALL ? LoginServer::GetShortServerName(guild.areaId) : "";
    const int64_t score = m_kind == FIGHT   ? guild.fightPowerScore
                          : m_kind == LEVEL ? guild.levelScore
                                            : guild.rankScore;
    GuildSigns::ShowRank(row, guild.sort);
    GuildSigns::Show(row.Find("Icon")->Get<KitSprite>(), guild.iconId);
    GuildSigns::SetLabelText(row, "Name", guild.name);
    GuildSigns::SetLabelText(row, "President",
                             Text("GUILD_PRESIDENT") + " " + guild.handName + (server.empty() ? "" : "  " + server));
    GuildSigns::SetLabelText(row, "Level", Text("LEVEL", guild.level));
    GuildSigns::SetLabelText(row, "Members", UnionDataLogic::GetMemberCount(guild));
    GuildSigns::SetLabelText(row, "Score", score);
}

void XwGuildRankRun::OnKind(int kind) {
    m_kind = Kind(kind);
    ShowList();
}
void XwGuildRankRun::OnScope(int scope) {
    m_scope = Scope(scope);
    ShowList();
}
