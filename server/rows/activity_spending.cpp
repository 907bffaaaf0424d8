// Who spends most diamonds from Monday to Monday. The people of the valley spend too, a little every day.
#include "Days.h"
#include "Letters.h"
#include "People.h"
#include "Server.h"
#include "Spending.h"
#include "Table.h"
#include "recharge_rankings.h"

namespace {

constexpr int DEW = 100000002, BELL = 100200001, COPPER = 100200003, HEART = 100200004;

const rec::List<RechargeRankingAwardItem>& Awards() {  // the best first
    static const rec::List<RechargeRankingAwardItem> s_awards = {
        {.lowerRank = 1, .uperRank = 1, .target = 500, .dropItem = {{.itemId = HEART, .itemCount = 1}}},
        {.lowerRank = 3, .uperRank = 2, .target = 200, .dropItem = {{.itemId = COPPER, .itemCount = 5}}},
        {.lowerRank = 10, .uperRank = 4, .target = 50, .dropItem = {{.itemId = BELL, .itemCount = 10}}}};
    return s_awards;
}

rec::List<RechargeRankingItem> Rank(Server& server, float partOfWeek) {
    constexpr float A_LEVEL = 15;  // diamonds, of somebody from the valley in a week
    rec::List<RechargeRankingItem> ranking;
    const auto add = [&](int id, const std::string& name, int spent) {
        if (spent > 0) ranking.push_back({.playerId = id, .name = name, .recharge = float(spent), .serverId = 1});
    };
    for (const Person& person : People()) add(person.id, person.name, int(float(person.level) * A_LEVEL * partOfWeek));
    for (Player* player : server.GetPlayers())
        add(player->info.id, player->info.name, player->Get<Spending>().diamonds);
    std::ranges::stable_sort(ranking, std::greater(), &RechargeRankingItem::recharge);
    int rank = 0;
    for (RechargeRankingItem& who : ranking) {
        who.rank = ++rank;
        for (size_t i = 0; i < Awards().size() && !who.rewardLv; ++i)  // who has spent too little gets a lesser one
            if (who.rank <= Awards()[i].lowerRank && who.recharge >= Awards()[i].target) who.rewardLv = int(i) + 1;
    }
    return ranking;
}

}  // namespace

SERVER_ROWS(activity_spending) {
    table.On(ProtocolId::E_RECHARGE_RECHARGERANK_MSG_7153, [](Session& session) {
        constexpr float WEEK = 7 * 24 * 3600;
        ConsumeRankingInfoSC reply{.myConsume = session.player.Get<Spending>().diamonds,
                                   .surplusTime = Days::SecondsToMonday() * 1000LL};
        reply.rankingInfo = RechargeRankingInfo{
            .items = Rank(session.server, 1 - float(Days::SecondsToMonday()) / WEEK), .awards = Awards()};
        reply.rankingInfo->activityDesc = "花得多的排前头，花得巧的不上榜。";
        session.Reply(reply);
    });
    table.OnNewWeek([](Server& server, int) {
        for (const RechargeRankingItem& who : Rank(server, 1))
            if (Player* player = who.rewardLv ? server.FindPlayer(who.playerId) : nullptr)
                SendMail(server, *player, "花露珠的榜", "上周你排第" + std::to_string(who.rank) + "。",
                         Awards()[size_t(who.rewardLv) - 1].dropItem);
        for (Player* player : server.GetPlayers()) player->Get<Spending>() = {};
    });
}
