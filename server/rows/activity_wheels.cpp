// Wheels, rings and rankings of the fair, and the codes with which friends find each other. What only real money moves
// stays as it is: there is none here.
#include "Days.h"
#include "Drops.h"
#include "Fairs.h"
#include "Letters.h"
#include "People.h"
#include "Server.h"
#include "Stock.h"
#include "Table.h"
#include "Tables.h"
#include "Titles.h"
#include "activity_gifts_scores.h"
#include "chat.h"
#include "creature_comments.h"
#include "creature_points_event.h"
#include "deposit_treasure_lottery.h"
#include "guild_membership.h"
#include "invitation_rewards.h"
#include "items.h"
#include "prize_wheels.h"
#include "recharge_rankings.h"
#include "secret_gifts_theme_creatures_privileges.h"
#include "send_task_emblems_talents.h"
#include "send_task_guild_tricks_peak_quiz.h"

namespace {

using enum ProtocolId;
constexpr int DEW = 100000002, BELL = 100200001, COPPER = 100200003, HEART = 100200004, LAMP = 170101111;

int64_t Now() { return Clock::UnixMs() / 1000; }
template <class T>
void Show(Session& session) {
    session.Reply(session.player.Get<T>());
}

// ---- The lucky wheel
constexpr int TURNS = 5;  // a week
TurntableInfoSC& Wheel(Player& player) {
    constexpr int LUCKY = 22;
    TurntableInfoSC& wheel = player.Get<TurntableInfoSC>();
    if (wheel.itemAwardList.empty())
        wheel = {.countSurplus = TURNS,
                 .crystalNeed = 20,
                 .itemAwardList = GetWares(LUCKY),
                 .turntableRule = "一次二十颗露珠，一周五次。\\n风车轮看风，不看人。",
                 .playerRank = 1};
    wheel.overTime = int(Now()) + Days::SecondsToMonday();
    return wheel;
}
void Turn(Session& session, const AllianceOperationCS&) {
    TurntableInfoSC& wheel = Wheel(session.player);
    if (wheel.countSurplus < 1) return session.Error("这周转够了。");
    if (!session.Pay(Player::CRYSTAL, wheel.crystalNeed)) return;
    --wheel.countSurplus;
    const ItemMsg won =
        wheel.itemAwardList.at(size_t(GetDice(session.server).Range(0, int(wheel.itemAwardList.size()))));
    session.Give({won}, 1);
    GetNoticeSC notice;
    notice.noticeMsgs.push_back({.msg = std::string(session.player.info.name) + ",刚转到了好东西", .msgType = 100});
    session.Push(E_MARQUEE_CONTENT_MSG_5006, notice);
    session.Reply(TurntableSC{
        .itemMsg = won, .countSurplus = wheel.countSurplus, .crystalSurplus = session.player.CountItem(DEW)});
}

// ---- The treasure ring
DepTreasureSC& Ring(Player& player) { return player.Get<DepTreasureSC>(); }
void Draw(Session& session, const DepTreasureLotteryCS& request) {
    DepTreasureSC& ring = Ring(session.player);
    const int count = request.type == 2 ? 10 : 1;
    std::vector<const DepTreasureItem*> open;
    for (const DepTreasureItem& item : ring.itemList)
        if (!item.close) open.push_back(&item);
    if (open.empty() || ring.leftNum < count || ring.useNum + count > ring.totalNum)
        return session.Error("没有能开的次数了。");
    if (!session.Pay(Player::CRYSTAL, ring.consume * count)) return;
    ring.leftNum -= count, ring.useNum += count;
    DepTreasureLotterySC reply{.leftNum = ring.leftNum, .useNum = ring.useNum};
    rec::List<ItemMsg> won;
    for (int i = 0; i < count; ++i) {
        reply.RewardList.push_back(*open[size_t(GetDice(session.server).Range(0, int(open.size())))]);
        won.push_back({.itemId = reply.RewardList.back().itemId, .itemCount = reply.RewardList.back().itemNum});
    }
    session.Give(won, 1);
    session.Reply(reply);
}
void CloseOrOpen(Session& session, const DepTreasureCloseOrOpenCS& request) {
    constexpr int MOST_CLOSED = 8, DEARER = 5;
    DepTreasureSC& ring = Ring(session.player);
    const auto closed = std::ranges::count(ring.itemList, true, &DepTreasureItem::close);
    if (request.index < 0 || request.index >= int(ring.itemList.size()) ||
        ring.itemList[size_t(request.index)].close == request.isClose || (request.isClose && closed >= MOST_CLOSED))
        return session.Error("不能再关了。");
    ring.itemList[size_t(request.index)].close = request.isClose;
    ring.consume += request.isClose ? DEARER : -DEARER;
    session.Reply(
        DepTreasureCloseOrOpenSC{.index = request.index, .isClose = request.isClose, .consumeCrystal = ring.consume});
}

// ---- A rare creature
int PointsOf(Player& player) {
    int points = 0;
    for (const CrPointsInfo& way : player.Get<CrPointsGainSC>().crPointsInfo)
        for (const XwLimMonActGetScore& row : GetTable<XwLocalActiviyInfo>("activity").m_limMonGetScore)
            if (row.m_type == way.type) {
                const int own = way.count * row.m_costGetScores;
                points += own + own / std::max(1, row.m_costExternScores) * row.m_getExternScoresNum;
            }
    return points;
}
// The people of the valley come to theirs little by little.
rec::List<RankInfo> RankRare(Server& server, float partOfWeek) {
    constexpr float A_LEVEL = 8;
    rec::List<RankInfo> ranking;
    for (const Person& person : People())
        ranking.push_back({.playerId = person.id, .num = int(float(person.level) * A_LEVEL * partOfWeek)});
    for (Player* player : server.GetPlayers())
        ranking.push_back({.playerId = player->info.id, .num = PointsOf(*player)});
    std::erase_if(ranking, [](const RankInfo& who) { return who.num < 1; });
    std::ranges::stable_sort(ranking, std::greater(), &RankInfo::num);
    for (RankInfo& who : ranking) {
        const PlayerInfo info = SummaryOf(server, who.playerId);
        who.name = info.name, who.iconUrl = info.iconUrl;
    }
    return ranking;
}
CrRankSC RareRanking(Session& session) {
    constexpr float WEEK = 7 * 24 * 3600;
    CrRankSC ranking{.myPoints = PointsOf(session.player),
                     .myRanking = -1,
                     .rankInfo = RankRare(session.server, 1 - float(Days::SecondsToMonday()) / WEEK)};
    const auto own = std::ranges::find(ranking.rankInfo, session.player.info.id, &RankInfo::playerId);
    if (own != ranking.rankInfo.end()) ranking.myRanking = int(own - ranking.rankInfo.begin()) + 1;
    return ranking;
}
CrInfoSC& Rare(Player& player) {
    CrInfoSC& info = player.Get<CrInfoSC>();
    if (!info.petId) {
        info.petId = LAMP;
        info.actDec = "谁的分多，它跟谁走。\n其余的，也都有份心意。";
        const auto gift = [](int from, int to, int item, int count) {
            return RankReward{.rankStart = from,
                              .rankEnd = to,
                              .dropItems = DropItems{.rewardItems = {{.itemId = item, .itemCount = count}}}};
        };
        info.rankReward = {gift(1, 1, HEART, 1), gift(2, 2, COPPER, 10), gift(3, 3, COPPER, 5), gift(4, 10, BELL, 10)};
    }
    if (info.overTime == 0) info.remainTime = Days::SecondsToMonday();
    return info;
}

// ---- Friends
InvCodeSC& Codes(Player& player) {
    InvCodeSC& codes = player.Get<InvCodeSC>();
    if (codes.myId.empty()) {
        codes.myId = "BELL" + std::to_string(player.info.id);
        codes.items = {{.itemId = DEW, .itemCount = 50}, {.itemId = COPPER, .itemCount = 3}};
        int count = 0;
        for (const XwInviteRewardItems& row : GetTable<XwSendInfo>("SendTask").m_XwInviteRewardItems)
            codes.info2.push_back(
                {.id = row.m_questId, .state = 2, .items = {{.itemId = DEW, .itemCount = 50 * ++count}}});
    }
    return codes;
}
// Whoever enters a code gets something, and so does its owner for the first friends.
void EnterCode(Session& session, const InCodeCS& request) {
    InvCodeSC& own = Codes(session.player);
    for (Player* other : session.server.GetPlayers()) {
        if (other == &session.player || Codes(*other).myId != request.code || own.isBound) continue;
        own.isBound = true;
        InvCodeSC& theirs = Codes(*other);
        theirs.info1.push_back({.name = session.player.info.name,
                                .lv = session.player.info.level,
                                .vip = session.player.vipLv,
                                .icon = session.player.Summary().iconUrl});
        for (size_t i = 0; i < std::min(theirs.info2.size(), theirs.info1.size()); ++i)
            if (theirs.info2[i].state == 2) theirs.info2[i].state = 1;
        session.Give(own.items);
        return session.Reply(InCodeSC{.isBound = true});
    }
    session.Error(own.isBound ? "你填过了。" : "没人用这个暗号。");
}
void TakeFriendly(Session& session, const GetInvRewardCS& request) {
    for (InvReward& reward : Codes(session.player).info2) {
        if (reward.id != request.id || reward.state != 1) continue;
        reward.state = 3;
        session.Give(reward.items);
        return session.Reply(GetInvRewardSC{.info = reward});
    }
    session.Error("还差一点。");
}

// Whoever is new may still enter somebody's code.
InviteRewardRedPointSC FriendsDot(Session& session) {
    constexpr int GROWN_UP = 30, READY = 1;
    const InvCodeSC& codes = Codes(session.player);
    return {.show = (!codes.isBound && session.player.info.level <= GROWN_UP) ||
                    std::ranges::count(codes.info2, READY, &InvReward::state) > 0};
}

}  // namespace

void CountForRareGuest(Player& player, RareWay way, int times) {
    auto& ways = player.Get<CrPointsGainSC>().crPointsInfo;
    const auto found = std::ranges::find(ways, int(way), &CrPointsInfo::type);
    if (found == ways.end()) ways.push_back({.type = int(way), .count = times});
    else found->count += times;
}

static const Fair s_wheel(30, 12), s_rare(32, 15), s_spent(37, 20), s_friends(71, 8);

SERVER_ROWS(activity_wheels) {
    table.On<AllianceOperationCS>(E_RECHARGE_LUCKWHEEL_MSG_7120, [](Session& session, const AllianceOperationCS&) {
        session.Reply(Wheel(session.player));
    });
    table.On<AllianceOperationCS>(E_RECHARGE_LUCKWHEEL_MSG_7121, [](Session& session, const AllianceOperationCS&) {
        session.Reply(session.player.Get<TurntableRankSC>());
    });
    table.On(E_RECHARGE_LUCKWHEEL_MSG_7123, &Turn);

    table.OnNewWeek([](Session& session, int) { Wheel(session.player).countSurplus = TURNS; });

    // The rebate wheel is told on entering; each turn makes its amount one poorer.
    table.OnEnter([](Session& session) {
        session.Push(E_RECHARGE_RECHARGERANK_MSG_7156, session.player.Get<RebatingRotaryTableSC>());
    });
    table.On<TurnRebatingRotaryTableCS>(
        E_RECHARGE_RECHARGERANK_MSG_7157, [](Session& session, const TurnRebatingRotaryTableCS& request) {
            auto& wheel = session.player.Get<RebatingRotaryTableSC>();
            const auto amount = std::ranges::find(wheel.items, request.recharge, &RebatingRotaryItem::recharge);
            if (amount == wheel.items.end()) return session.Error("没有可转的。");
            for (const RatioInfo& ratio : amount->ratios)
                if (ratio.index == amount->getIndex)
                    session.Give({{.itemId = DEW, .itemCount = int(amount->recharge * (ratio.rate - 1) + 0.5f)}});
            amount->getIndex = GetDice(session.server).Range(1, 13);
            if (--amount->num < 1) wheel.items.erase(amount);
            session.Reply(TurnRebatingRotaryTableSC{.next = wheel});
        });

    table.On(E_DEPTREASURE_DATA_260010, &Show<DepTreasureSC>);
    table.On(E_DEPTREASURE_LOTTERY_260011, &Draw);
    table.On(E_DEPTREASURE_CLOSE_OPEN_260013, &CloseOrOpen);
    table.On(E_MYSTICG_GIFT_7161, &Show<SecretGiftSC>);

    table.On<RechargeRankingInfoCS>(E_RECHARGE_RECHARGERANK_MSG_7150,
                                    [](Session& session, const RechargeRankingInfoCS&) {
                                        session.Reply(session.player.Get<RechargeRankingInfoSC>());
                                    });

    table.On(E_LIMITMONSTER_GETALLINFO_7130, [](Session& session) {
        CrInfoSC info = Rare(session.player);
        info.crRankSC = RareRanking(session);
        session.Reply(info);
    });
    table.On(E_LIMITMONSTER_GETRANKING_7131, [](Session& session) { session.Reply(RareRanking(session)); });
    table.OnNewWeek([](Server& server, int) {
        int rank = 0;
        for (const RankInfo& who : RankRare(server, 1)) {
            ++rank;
            Player* player = server.FindPlayer(who.playerId);
            if (!player) continue;
            if (rank == 1) GiveTitle(*player, TitleId::FIRST_AT_THE_FAIR);
            for (const RankReward& reward : Rare(*player).rankReward)
                if (rank >= reward.rankStart && rank <= reward.rankEnd)
                    SendMail(server, *player, "稀客挑好了人", "上周你排第" + std::to_string(rank) + "。",
                             reward.dropItems->rewardItems);
        }
        for (Player* player : server.GetPlayers()) player->Get<CrPointsGainSC>() = {};
    });
    table.On(E_LIMITMONSTER_SCORES_INFO_7132, &Show<CrPointsGainSC>);

    table.On(E_INVITE_REWARD_252079, [](Session& session) { session.Reply(Codes(session.player)); });
    table.On(E_INVITE_REWARD_252080, &EnterCode);
    table.On(E_INVITE_REWARD_252081, &TakeFriendly);
    table.On(E_INVITE_REWARD_252082, [](Session& session) { session.Reply(FriendsDot(session)); });
    table.Tells<InviteRewardRedPointSC>(E_INVITE_REWARD_252082, &FriendsDot);
}
