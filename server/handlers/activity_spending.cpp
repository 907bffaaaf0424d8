// Rankings by dew spent in a week, money paid in a week, and money paid in a month. Bots take part only in the first
// one, where their amounts grow steadily until the end: nobody is told of payments that never happened.
#include "Bots.h"
#include "Days.h"
#include "Leaderboard.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "LoginData.h"
#include "Payments.h"
#include "Router.h"
#include "Server.h"
#include "Spending.h"
#include "named_currencies.h"
#include "named_items.h"
#include "recharge_rankings.h"

namespace {

constexpr int CENTS = 100;

struct Contest {
    double (*botTotal)(const Bot&);  // amount that a bot reaches by the end
    double (*playerAmount)(const Player&);
    const char *name, *text;
    rec::List<RechargeRankingAwardItem> awards;  // best first
};
const Contest SPENT{
    [](const Bot& bot) { return 15 * bot.level * GetDiligence(bot); },
    [](const Player& player) { return double(player.Get<Spending>().diamonds); },
    "露珠榜",
    "花得多的排前头，花得巧的不上榜。",
    {{.lowerRank = 1, .uperRank = 1, .target = 500, .dropItem = {{.itemId = Named::HEART_BELL, .itemCount = 1}}},
     {.lowerRank = 3, .uperRank = 2, .target = 200, .dropItem = {{.itemId = Named::COPPER_BELL, .itemCount = 5}}},
     {.lowerRank = 10, .uperRank = 4, .target = 50, .dropItem = {{.itemId = Named::GRASS_BELL, .itemCount = 10}}}}};
const Contest PAID{
    [](const Bot&) { return 0.; },
    [](const Player& player) { return double(player.Get<Spending>().paid / CENTS); },
    "充值榜",
    "一周一算，从礼拜一到礼拜天。",
    {{.lowerRank = 1, .uperRank = 1, .target = 60, .dropItem = {{.itemId = Named::SUMMON_TICKET, .itemCount = 5}}},
     {.lowerRank = 3, .uperRank = 2, .target = 30, .dropItem = {{.itemId = Named::SUMMON_TICKET, .itemCount = 2}}},
     {.lowerRank = 10, .uperRank = 4, .target = 6, .dropItem = {{.itemId = Named::SILVER_BELL, .itemCount = 3}}}}};
const Contest PAID_MOST{
    [](const Bot&) { return 0.; },
    [](const Player& player) { return double(player.Get<Spending>().paidThisMonth / CENTS); },
    "大方榜",
    "一个月一算，全谷一起排。",
    {{.lowerRank = 1,
      .uperRank = 1,
      .target = 200,
      .dropItem = {{.itemId = Named::HEART_BELL, .itemCount = 3}, {.itemId = Named::DEW, .itemCount = 500}}},
     {.lowerRank = 3, .uperRank = 2, .target = 100, .dropItem = {{.itemId = Named::HEART_BELL, .itemCount = 1}}},
     {.lowerRank = 10, .uperRank = 4, .target = 30, .dropItem = {{.itemId = Named::SUMMON_TICKET, .itemCount = 3}}}}};

double GetMonthProgress(int64_t& secondsLeft) {
    const DateTime now = DateTime::FromUnixMs(Days::Now() * 1000), first(now.Year(), now.Month(), 1),
                   later = first.AddDays(31), next(later.Year(), later.Month(), 1);
    secondsLeft = int64_t((next - now).TotalSeconds());
    return (now - first).TotalSeconds() / (next - first).TotalSeconds();
}

RechargeRankingInfo Describe(Server& server, const Contest& contest, double progress) {
    RechargeRankingInfo info{.activityDesc = contest.text, .awards = contest.awards};
    for (const LeaderboardEntry& who : Rank(server, contest.botTotal, contest.playerAmount, progress)) {
        info.items.push_back({.playerId = who.id, .name = who.name, .recharge = float(who.amount), .rank = who.rank});
        // 1-based, 0 for none. Players whose amount is below an award's target get a lesser award.
        int& award = info.items.back().rewardLv;
        for (size_t i = 0; i < contest.awards.size() && !award; ++i)
            if (who.rank <= contest.awards[i].lowerRank && who.amount >= contest.awards[i].target) award = int(i) + 1;
    }
    return info;
}

// For a client, which shows all players as if they were on its own server.
RechargeRankingInfo Describe(Session& session, const Contest& contest, double progress) {
    RechargeRankingInfo info = Describe(session.server, contest, progress);
    info.serverIds = std::to_string(GetServerId(session.player.account));
    return info;
}

void SendAwards(Server& server, const Contest& contest, const char* when) {
    for (const RechargeRankingItem& who : Describe(server, contest, 1).items)
        if (Player* player = who.rewardLv ? server.FindPlayer(who.playerId) : nullptr)
            SendMail(server, *player, contest.name, when + ("你排第" + std::to_string(who.rank) + "。"),
                     contest.awards[size_t(who.rewardLv) - 1].dropItem);
}

void SendPaidRanking(Session& session, const RechargeRankingInfoCS& request) {
    int64_t left = Days::SecondsToMonday();
    const Contest& contest = request.isAllServerCharge ? PAID_MOST : PAID;
    const double progress = request.isAllServerCharge ? GetMonthProgress(left) : GetWeekProgress();
    RechargeRankingInfoSC reply{.myRecharge = float(contest.playerAmount(session.player)), .surplusTime = left * 1000};
    reply.rankingInfo = Describe(session, contest, progress);
    session.Reply(reply);
}

const OnPurchase s_paid([](Session& session, int price) {
    Spending& spending = session.player.Get<Spending>();
    spending.paid += price;
    spending.paidThisMonth += price;
});
const LiveEvent s_spentRanking(ActivityType::E_RANK_DIANMOND, SystemType::E_System_RankList),
    s_paidRanking(ActivityType::E_RANK_RECHARGE, 20, &ArePaymentsOpen),
    s_paidMostRanking(ActivityType::E_ALLRANK_RECHARGE, 20, &ArePaymentsOpen);

}  // namespace

SERVER_HANDLERS(activity_spending) {
    router.On<RechargeRankingInfoCS>(&SendPaidRanking);
    router.On<ConsumeRankingInfoCS>([](Session& session) {
        ConsumeRankingInfoSC reply{.myConsume = session.player.Get<Spending>().diamonds,
                                   .surplusTime = Days::SecondsToMonday() * 1000LL};
        reply.rankingInfo = Describe(session, SPENT, GetWeekProgress());
        session.Reply(reply);
    });
    router.OnNewWeek([](Server& server, int) {
        SendAwards(server, SPENT, "上周");
        SendAwards(server, PAID, "上周");
        for (Player* player : server.GetPlayers()) player->Get<Spending>().diamonds = player->Get<Spending>().paid = 0;
    });
    router.OnNewMonth([](Server& server, int) {
        SendAwards(server, PAID_MOST, "上个月");
        for (Player* player : server.GetPlayers()) player->Get<Spending>().paidThisMonth = 0;
    });
}
