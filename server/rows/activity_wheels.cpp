// Wheels, rings and rankings of the fair, and the codes with which friends find each other. What only real money moves
// stays as it is: there is none here.
#include "Days.h"
#include "Drops.h"
#include "Fairs.h"
#include "Server.h"
#include "Stock.h"
#include "Table.h"
#include "Tables.h"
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
CrInfoSC& Rare(Player& player) {
    CrInfoSC& info = player.Get<CrInfoSC>();
    if (!info.petId) {
        info.petId = LAMP;
        info.actDec = "谁的分多，它跟谁走。\n其余的，也都有份心意。";
        info.crRankSC = CrRankSC{.myRanking = -1};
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
    table.On(E_RECHARGE_RECHARGERANK_MSG_7153, [](Session& session) {
        auto& ranking = session.player.Get<ConsumeRankingInfoSC>();
        if (!ranking.rankingInfo) ranking.rankingInfo.make().activityDesc = "花得多的排前头，花得巧的不上榜。";
        ranking.surplusTime = Days::SecondsToMonday() * 1000LL;
        session.Reply(ranking);
    });

    table.On(E_LIMITMONSTER_GETALLINFO_7130, [](Session& session) { session.Reply(Rare(session.player)); });
    table.On(E_LIMITMONSTER_GETRANKING_7131, [](Session& session) { session.Reply(*Rare(session.player).crRankSC); });
    table.On(E_LIMITMONSTER_SCORES_INFO_7132, &Show<CrPointsGainSC>);

    table.On(E_INVITE_REWARD_252079, [](Session& session) { session.Reply(Codes(session.player)); });
    table.On(E_INVITE_REWARD_252080, &EnterCode);
    table.On(E_INVITE_REWARD_252081, &TakeFriendly);
    table.On(E_INVITE_REWARD_252082, [](Session& session) { session.Reply(FriendsDot(session)); });
    table.Tells<InviteRewardRedPointSC>(E_INVITE_REWARD_252082, &FriendsDot);
}
