// The lucky wheel, and the contest for the rare guest, a creature.
#include "Bots.h"
#include "Days.h"
#include "Drops.h"
#include "Leaderboard.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Router.h"
#include "Server.h"
#include "Shops.h"
#include "Tables.h"
#include "Titles.h"
#include "activity_tables.h"
#include "chat.h"
#include "creature_points_event.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "prize_wheels.h"

namespace {

constexpr int RARE_GUEST_ITEM = 101101111;

int64_t Now() { return Clock::UnixMs() / 1000; }
template <class T>
void Show(Session& session) {
    session.Reply(session.player.Get<T>());
}

// Mails the prizes of a week. Each row is for the ranks from rankStart to rankEnd.
template <class Reward>
void SendPrizes(Server& server, const std::vector<LeaderboardEntry>& ranking, const rec::List<Reward>& rewards,
                rec::Maybe<DropItems> Reward::*gift, const char* title) {
    for (const LeaderboardEntry& who : ranking)
        for (const Reward& reward : rewards)
            if (Player* player = server.FindPlayer(who.id);
                player && who.rank >= reward.rankStart && who.rank <= reward.rankEnd)
                SendMail(server, *player, title, "上周你排第" + std::to_string(who.rank) + "。",
                         (reward.*gift)->rewardItems);
}

// ---- The lucky wheel
constexpr int TURNS_PER_WEEK = 20;
constexpr int WHEEL_SHOP = 22;
struct Turns {
    int made = 0;  // this week
    SAVED("wheelTurns", made)
};
std::vector<LeaderboardEntry> RankTurns(Server& server, double part) {
    return Rank(
        server, [](const Bot& bot) { return std::min(double(TURNS_PER_WEEK), bot.level / 2.) * GetDiligence(bot); },
        [](const Player& player) { return double(player.Get<Turns>().made); }, part);
}
rec::List<TurntableRankAward> TurnPrizes() {
    const auto prize = [](int from, int to, int item, int count) {
        return TurntableRankAward{.rankStart = from,
                                  .rankEnd = to,
                                  .dropItemList = DropItems{.rewardItems = {{.itemId = item, .itemCount = count}}}};
    };
    return {prize(1, 1, Named::SUMMON_TICKET, 3), prize(2, 3, Named::COPPER_BELL, 8),
            prize(4, 10, Named::GRASS_BELL, 10)};
}
TurntableInfoSC& Wheel(Player& player) {
    TurntableInfoSC& wheel = player.Get<TurntableInfoSC>();
    if (wheel.itemAwardList.empty())
        wheel = {.countSurplus = TURNS_PER_WEEK,
                 .crystalNeed = 20,
                 .itemAwardList = GetWares(WHEEL_SHOP),
                 .turntableRankAwardList = TurnPrizes(),
                 .showRank = 1,
                 .turntableRule = "一次二十颗露珠，一周二十次。\\n风车轮看风，不看人。转得多的，礼拜一有信。"};
    wheel.overTime = int(Now()) + Days::SecondsToMonday();
    return wheel;
}
void SendWheel(Session& session) {
    TurntableInfoSC wheel = Wheel(session.player);
    const auto ranking = RankTurns(session.server, GetWeekProgress());
    const auto own = std::ranges::find(ranking, session.player.info.id, &LeaderboardEntry::id);
    wheel.playerRank = own == ranking.end() ? 0 : own->rank;
    session.Reply(wheel);
}
void SendRanking(Session& session) {
    TurntableRankSC reply;
    for (const LeaderboardEntry& who : RankTurns(session.server, GetWeekProgress()))
        reply.turntableRankList.push_back(
            {.playerId = who.id, .name = who.name, .iconUrl = who.icon, .playCount = int(who.amount)});
    session.Reply(reply);
}

// The line "name,prize" for the wheel's list of wins. It also scrolls across the screen.
NoticeMsg DescribeWin(const std::string& who, const ItemMsg& won) {
    const auto item = FindItem(won.itemId);
    return {.msg = who + ",转到了" + (item ? std::string(item->m_name) : "") + "×" + std::to_string(won.itemCount),
            .msgTime = Clock::UnixMs(),
            .msgType = 100,
            .loopCount = 1};
}
void Turn(Session& session) {
    TurntableInfoSC& wheel = Wheel(session.player);
    if (wheel.countSurplus < 1) return session.Error("这周转够了。");
    if (!session.Pay(Player::CRYSTAL, wheel.crystalNeed)) return;
    --wheel.countSurplus;
    ++session.player.Get<Turns>().made;
    const ItemMsg won =
        wheel.itemAwardList.at(size_t(GetDice(session.server).Range(0, int(wheel.itemAwardList.size()))));
    session.Give({won}, SHOWN_ELSEWHERE);
    const GetNoticeSC news{.noticeMsgs = {DescribeWin(session.player.info.name, won)}};
    for (Player* player : session.server.GetPlayers())
        if (player->IsOnline()) player->Push(news);
    session.Reply(TurntableSC{
        .itemMsg = won, .countSurplus = wheel.countSurplus, .crystalSurplus = session.player.CountItem(Named::DEW)});
}

// ---- The rare guest
int PointsOf(const Player& player) {
    int points = 0;
    for (const CrPointsInfo& way : player.Get<CrPointsGainSC>().crPointsInfo)
        for (const XwLimMonActGetScore& row : GetTable<XwLocalActiviyInfo>("activity").m_limMonGetScore)
            if (row.m_type == way.type) {
                const int own = way.count * row.m_costGetScores;
                points += own + own / std::max(1, row.m_costExternScores) * row.m_getExternScoresNum;
            }
    return points;
}
std::vector<LeaderboardEntry> RankRare(Server& server, double part) {
    return Rank(
        server, [](const Bot& bot) { return 8 * bot.level * GetDiligence(bot); },
        [](const Player& player) { return double(PointsOf(player)); }, part);
}
CrRankSC RareRanking(Session& session) {
    CrRankSC ranking{.myPoints = PointsOf(session.player), .myRanking = -1};
    for (const LeaderboardEntry& who : RankRare(session.server, GetWeekProgress())) {
        if (who.id == session.player.info.id) ranking.myRanking = who.rank;
        ranking.rankInfo.push_back({.playerId = who.id, .name = who.name, .iconUrl = who.icon, .num = int(who.amount)});
    }
    return ranking;
}
rec::List<RankReward> RarePrizes() {
    const auto prize = [](int from, int to, const rec::List<ItemMsg>& items) {
        return RankReward{.rankStart = from, .rankEnd = to, .dropItems = DropItems{.rewardItems = items}};
    };
    return {prize(1, 1, {{RARE_GUEST_ITEM, 1}, {Named::HEART_BELL, 1}}), prize(2, 2, {{Named::COPPER_BELL, 10}}),
            prize(3, 3, {{Named::COPPER_BELL, 5}}), prize(4, 10, {{Named::GRASS_BELL, 10}})};
}
CrInfoSC Describe(Session& session) {
    return {.remainTime = Days::SecondsToMonday(),
            .crRankSC = RareRanking(session),
            .actDec = "谁的分多，它跟谁走。\n二到十名，也都有份心意。",
            .rankReward = RarePrizes(),
            .petId = Named::NIGHTCUP};
}

}  // namespace

void CountForRareGuest(Player& player, RareWay way, int times) {
    auto& ways = player.Get<CrPointsGainSC>().crPointsInfo;
    const auto found = std::ranges::find(ways, int(way), &CrPointsInfo::type);
    if (found == ways.end()) ways.push_back({.type = int(way), .count = times});
    else found->count += times;
}

static const LiveEvent s_wheel(ActivityType::E_TURN_TABLE, SystemType::E_PET_COMING_ID),
    s_rare(ActivityType::E_LIMIT_MYTHICAL, 30);

SERVER_HANDLERS(activity_wheels) {
    router.On<TurntableInfoCS>(&SendWheel);
    router.On<TurntableRankCS>(&SendRanking);
    router.On<TurntableCS>(&Turn);

    router.OnNewWeek([](Server& server, int) {
        SendPrizes(server, RankTurns(server, 1), TurnPrizes(), &TurntableRankAward::dropItemList, "风车轮停了");
        for (Player* player : server.GetPlayers()) {
            player->Get<Turns>() = {};
            Wheel(*player).countSurplus = TURNS_PER_WEEK;
        }
    });

    router.On<CrInfoCS>([](Session& session) { session.Reply(Describe(session)); });
    router.On<CrRankCS>([](Session& session) { session.Reply(RareRanking(session)); });
    router.OnNewWeek([](Server& server, int) {
        const auto ranking = RankRare(server, 1);
        SendPrizes(server, ranking, RarePrizes(), &RankReward::dropItems, "稀客挑好了人");
        Player* first = ranking.empty() ? nullptr : server.FindPlayer(ranking[0].id);
        if (first) GiveTitle(*first, TitleId::FIRST_AT_THE_FAIR);
        for (Player* player : server.GetPlayers()) player->Get<CrPointsGainSC>() = {};
    });
    router.On<CrPointsGainCS>(&Show<CrPointsGainSC>);
}
