#include "XwGuildRankRun.h"

#include "GuildSigns.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwUIDataMgr.h"

XW_COMPONENT(XwGuildRankRun)

void XwGuildRankRun::Created() {
    OnReply(ProtocolId::E_RECHARGE_GUILD_MSG_9012, &XwGuildRankRun::Show);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_GUILD_MSG_9012, 0);
}
void XwGuildRankRun::Show(AllianceRankingSC reply) {
    m_rankings = std::move(reply.items);
    // For members the first of each local list is their own guild, which stands in its place as well when it has one.
    for (AllianceRankingInfo& list : m_rankings) std::ranges::stable_sort(list.rankings, {}, &AllianceRanking::sort);
    ShowList();
}

const AllianceRankingInfo* XwGuildRankRun::Find(Scope scope) const {
    return FindRow(m_rankings, [&](const auto& list) { return list.getType == m_kind && list.scope == scope; });
}
void XwGuildRankRun::ShowList() {
    const AllianceRankingInfo* list = Find(m_scope);
    SetActive(m_scopes, Find(ALL) != nullptr);
    SetActive(m_nothing, !list || list->rankings.empty());
    m_rows->Fill<Object>("Guild/RankRow", list ? list->rankings : rec::List<AllianceRanking>(),
                         [&](Object& row, const AllianceRanking& guild) { ShowRow(row, guild); });
    const auto* own = list && UnionDataLogic::IsJoinUnion()
                          ? FindRow(list->rankings, &AllianceRanking::id, UnionDataLogic::GetUnionId())
                          : nullptr;
    SetActive(m_own, own != nullptr);
    if (own) ShowRow(*m_own, *own);
}
void XwGuildRankRun::ShowRow(Object& row, const AllianceRanking& guild) const {
    const auto* server = m_scope == ALL ? FindRow(rec::List<ServerItem>(XwUIDataMgr::Instance->m_ServerItem),
                                                  &ServerItem::srvId, guild.areaId)
                                        : nullptr;
    const int64_t score = m_kind == FIGHT   ? guild.fightPowerScore
                          : m_kind == LEVEL ? guild.levelScore
                                            : guild.rankScore;
    GuildSigns::ShowRank(row, guild.sort);
    GuildSigns::Show(row.Find("Icon")->Get<KitSprite>(), guild.iconId);
    GuildSigns::Say(row, "Name", guild.name);
    GuildSigns::Say(row, "President",
                    Text("ACTIVITY_TITLE_229") + " " + guild.handName + (server ? "  " + server->srvName : ""));
    GuildSigns::Say(row, "Level", Text("LEVEL", guild.level));
    GuildSigns::Say(row, "Members", Format("{0}/{1}", guild.currnetPop, XwUIDataMgr::GetGuildMaxNum(guild.level)));
    GuildSigns::Say(row, "Score", score);
}

void XwGuildRankRun::OnKind(Object& tab) {
    constexpr Kind KINDS[] = {FIGHT, LEVEL, REAL_PVP, PVP};
    m_kind = KINDS[tab.GetSiblingIndex()];
    if (!Find(ALL)) m_scope = LOCAL;
    ShowList();
}
void XwGuildRankRun::OnScope(Object& tab) {
    m_scope = tab.GetSiblingIndex() == 1 ? ALL : LOCAL;
    ShowList();
}
