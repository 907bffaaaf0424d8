#include "XwRechargeRankRun.h"

#include "LoginServer.h"
#include "WindowKit.h"
#include "XwConfig.h"
#include "XwCountdown.h"
#include "XwGlobalConst.h"
#include "XwPlayer.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"

XW_COMPONENT(XwRechargeRankRun)
XW_COMPONENT(XwRechargeRankSan1)
XW_COMPONENT(XwRechargeRankSan2)

namespace {

// Returns the first and last server for a comma-separated list of ids. A server named "3-East" is shown as number 3.
std::string DescribeServers(const std::string& ids) {
    std::vector<std::pair<int, std::string>> servers;
    for (const std::string& text : SplitText(ids, ",")) {
        const int id = XwUtils::ParseInt(text);
        const std::string name = LoginServer::GetSeverNameById(id);
        if (name.empty()) continue;
        const size_t dash = name.find('-');
        if (dash == name.npos) servers.push_back({id, name});
        else servers.push_back({XwUtils::ParseInt(name.substr(0, dash)), name.substr(dash + 1)});
    }
    if (servers.empty()) return "";
    std::ranges::stable_sort(servers, {}, &std::pair<int, std::string>::first);
    const auto& [first, firstName] = servers.front();
    const auto& [last, lastName] = servers.back();
    return servers.size() == 1 ? Text("RANK_ONE_SERVER", first, firstName)
                               : Text("RANK_SERVERS", first, firstName, last, lastName);
}

}  // namespace

void XwRechargeRankRun::Open(Mode mode) {
    constexpr const char* NAME = "XwRechargeRank";
    XwUISystem::Instance->DelUI(NAME);
    XwUISystem::Instance->ShowUI(NAME);
    if (const Ref<Object> window = XwUISystem::Instance->GetUI(NAME)) window->Get<XwRechargeRankRun>()->m_mode = mode;
}

void XwRechargeRankRun::Created() {
    OnReply(&XwRechargeRankRun::OnBought);
    OnReply(&XwRechargeRankRun::OnSpent);
}
void XwRechargeRankRun::Started() {
    m_title->SetText(Text(m_mode == SPENT             ? "HUD_RANK_DEW"
                          : m_mode == BOUGHT_ANYWHERE ? "HUD_RANK_ALL"
                                                      : "HUD_RANK_COIN"));
}
void XwRechargeRankRun::Enabled() { StartRoutine(&XwRechargeRankRun::ElfCenterRuning); }

Routine XwRechargeRankRun::ElfCenterRuning() {
    constexpr float REFRESH_INTERVAL = 5;
    co_await NextFrame();  // Open() sets m_mode only after it has created the window
    for (;;) {
        const bool first = m_firstGoGame;  // only the first request shows the waiting window
        if (m_mode == SPENT) HttpMgr::HttpCmdRequest(ConsumeRankingInfoCS{}, first);
        else
            HttpMgr::HttpCmdRequest(
                RechargeRankingInfoCS{.isAllServerCharge = m_mode == BOUGHT_ANYWHERE, .isSendItemAndDescribe = first},
                first);
        co_await RealSeconds(REFRESH_INTERVAL);
    }
}

void XwRechargeRankRun::OnBought(const RechargeRankingInfoSC& reply) {
    if (reply.rankingInfo) SetWlanUI(*reply.rankingInfo, reply.myRecharge, reply.surplusTime);
}
void XwRechargeRankRun::OnSpent(const ConsumeRankingInfoSC& reply) {
    if (reply.rankingInfo) SetWlanUI(*reply.rankingInfo, double(reply.myConsume), reply.surplusTime);
}

void XwRechargeRankRun::SetWlanUI(const RechargeRankingInfo& ranking, double own, int64_t timeLeft) {
    const XwPlayer& player = *XwPlayer::Instance;
    std::vector<RechargeRankingItem> players;  // at most one for each rank
    for (int place = 1; place <= int(ranking.items.size()); ++place)
        if (const auto who = FindRow(ranking.items, &RechargeRankingItem::rank, place)) players.push_back(*who);
    m_players->Fill<XwRechargeRankSan1>("Windows/XwRechargeRankSan1", players,
                                        [](auto& row, const RechargeRankingItem& who) { row.Show(who); });
    SetActive(m_nobody, players.empty());
    const auto me = std::ranges::find_if(players, [&](const RechargeRankingItem& who) {
        return who.playerId == player.GetId() && who.name == player.m_name;
    });
    m_ownRank->SetText(me == players.end() ? Text("RANK_NOT_LISTED") : std::to_string(me->rank));
    m_ownName->SetText(player.m_name);
    m_ownAmount->SetText(Format("{0}", own));
    if (m_time->IsOver()) m_time->SetLeft(double(timeLeft) / 1000);
    if (std::exchange(m_firstGoGame, false)) SetWlanUI1(ranking);
}

void XwRechargeRankRun::SetWlanUI1(const RechargeRankingInfo& ranking) {
    m_servers->SetText(DescribeServers(ranking.serverIds));
    m_des->SetText(Text("RANK_EXPLANATION") + ": " + ranking.activityDesc);
    m_awards->Fill<XwRechargeRankSan2>("Windows/XwRechargeRankSan2", ranking.awards,
                                       [this](auto& row, const auto& award, int tier) {
                                           row.Show(award, tier, m_mode == SPENT ? "RANK_EXPEND" : "RANK_RECHARGE");
                                       });
}

void XwRechargeRankRun::OnClickShopBtn() { XwUISystem::Instance->ShowUI(XwGlobalConst::UI_NAME_SHOP); }

void XwRechargeRankSan1::Show(const RechargeRankingItem& player) {
    m_rank->SetText(std::to_string(player.rank));
    m_name->SetText(player.name);
    m_amount->SetText(Format("{0}", player.recharge));
    m_grade->SetText(player.rewardLv ? Text("RANK_GRADE", player.rewardLv) : "");
}

void XwRechargeRankSan2::Show(const RechargeRankingAwardItem& award, int tier, const char* text) {
    const bool isOne = award.uperRank == award.lowerRank;
    const std::string places =
        isOne ? std::to_string(award.lowerRank) : Format("{0}-{1}", award.uperRank, award.lowerRank);
    SetActive(m_medal, isOne && tier < 3);
    m_medal->SetSpriteName("medal_" + std::to_string(std::min(tier, 2) + 1));
    m_tier->SetText(isOne && tier < 3 ? "" : Text("RANK_GRADE", tier + 1));
    m_text->SetText(Text(text, award.target, places));
    XwCommon::ShowRewards(m_items, award.dropItem, 0.65f);
}

UI_ROUTE(OPENUI_RANK_COIN) { XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT); }
UI_ROUTE(OPENUI_RANK_DEW) { XwRechargeRankRun::Open(XwRechargeRankRun::SPENT); }
UI_ROUTE(OPENUI_RANK_ALL) { XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT_ANYWHERE); }
