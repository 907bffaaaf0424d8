// Rewards for buying, for logging in and for staying online. Payments.h tells when real money was paid.
#include "Activities.h"
#include "Bots.h"
#include "Clock.h"
#include "Days.h"
#include "Drops.h"
#include "Leaderboard.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "PlayTime.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "activity.h"
#include "activity_tables.h"
#include "daily_packs.h"
#include "daily_sign_in.h"
#include "group_purchase.h"
#include "named_currencies.h"
#include "named_items.h"
#include "online_gifts.h"
#include "payment_rewards.h"
#include "privilege_gifts.h"
#include "seven_day_targets.h"
#include "stage_activity.h"
#include "theme_creatures.h"

namespace {

constexpr int64_t DAY = Days::LENGTH * 1000;  // milliseconds
constexpr int OFFERS_FROM_LEVEL = 8;          // level from which offers for money are shown

constexpr int DEW = Player::CRYSTAL, COIN = Player::GOLD;
constexpr int Companion(int creature) { return 101100000 + creature; }
DropItems Gifts(std::initializer_list<ItemMsg> items) { return {.rewardItems = items}; }

const LiveEvent s_stages(ActivityType::E_STAGE_ACTIVITY, 26),
    s_weekGifts(ActivityType::E_FLASH_COMING, OFFERS_FROM_LEVEL, &ArePaymentsOpen),
    s_theme(ActivityType::E_FLASH_THEME, 15, &ArePaymentsOpen),
    s_groupBuy(ActivityType::E_GROUDBUYING, 14, &ArePaymentsOpen),
    s_guests(ActivityType::E_VIP_CENTRE, 10, &ArePaymentsOpen), s_guestBags(ActivityType::E_VIP_GIFT, 1);

struct Buyer {
    int paidToday = 0;
    bool counted = false;   // today is already counted for the daily bags
    int64_t stepBegan = 0;  // play time at which the current step of staying began, milliseconds
    int stayed = 0;         // gifts for staying, taken today
    int64_t first = 0;      // first login, milliseconds
    bool inGroup = false, tookGroup = false;
    std::vector<int> groupGifts, stageGifts;
    int creatures = 0;     // owned, without those in `newCreatures`
    int newCreatures = 0;  // joined this week, see CountNew
    bool wasHere = false;  // has played this week
    SAVED("buyer", paidToday, counted, stayed, first, inGroup, tookGroup, groupGifts, stageGifts, creatures,
          newCreatures, stepBegan, wasHere)
};

// ---- Steps

enum Step { REACHED, TOO_LITTLE, TAKEN };
enum Gift { CLOSED, WAITS, HAD };

template <class List>
void Reach(List& states, const List& needs, int paid) {
    for (size_t i = 0; i < std::min(states.size(), needs.size()); ++i)
        if (states[i] == TOO_LITTLE && paid >= needs[i]) states[i] = REACHED;
}
bool TakeStep(Session& session, rec::List<int32_t>& states, const rec::List<DropItems>& gifts, size_t step) {
    if (step >= states.size() || step >= gifts.size() || states[step] != REACHED) {
        session.Error("还轮不到。");
        return false;
    }
    states[step] = TAKEN;
    session.Give(gifts[step].rewardItems);
    return true;
}

FristPayEventSC& FirstPay(Player& player) {
    FristPayEventSC& event = player.Get<FristPayEventSC>();
    if (event.fristpay.empty())
        event = {.fristpay = {1, 1, 1},
                 .fristpayNeedMoney = {600, 3000, 9800},
                 .dropList = {Gifts({{Companion(1071), 1}, {Named::COPPER_BELL, 5}, {Named::BIG_JUICE, 3}}),
                              Gifts({{Companion(1101), 1}, {Named::SUMMON_TICKET, 3}, {Named::EIGHT_TREASURE_RICE, 2}}),
                              Gifts({{Companion(1131), 1}, {Named::HEART_BELL, 1}, {DEW, 300}})}};
    return event;
}

// Other clients open a window each time this arrives during the game. Therefore it is already sent at the login, and
// changes only when there is something to buy or collect.
FristPayEventSC OfferFirstGifts(Session& session) {
    FristPayEventSC event = FirstPay(session.player);
    const bool isOffered = ArePaymentsOpen(session) && session.player.info.level >= OFFERS_FROM_LEVEL;
    if (!isOffered && !std::ranges::count(event.fristpay, REACHED))
        std::ranges::fill(event.fristpay, TAKEN);  // hides the button
    return event;
}

// Runs from Monday to Sunday.
AccPaGetEventSC& WeekPay(Player& player) {
    AccPaGetEventSC& event = player.Get<AccPaGetEventSC>();
    if (event.accpay.empty())
        event = {.accpay = {1, 1, 1, 1},
                 .accpayNeedMoney = {600, 3000, 9800, 32800},
                 .dropList = {Gifts({{Named::COPPER_BELL, 3}, {COIN, 2000}}),
                              Gifts({{Named::SILVER_BELL, 5}, {Named::SUMMON_TICKET, 2}}),
                              Gifts({{Named::EIGHT_TREASURE_RICE, 5}, {Named::SUMMON_TICKET, 5}}),
                              Gifts({{Named::HEART_BELL, 2}, {Named::RED_CORD, 1}, {DEW, 500}})},
                 .icon = "banner_fair"};
    event.lastTime = Days::SecondsToMonday();
    event.hasData = true;
    return event;
}

std::optional<AccPaGetEventSC> OfferWeekGifts(Session& session) {
    if (session.player.info.level < OFFERS_FROM_LEVEL) return {};
    return ArePaymentsOpen(session) ? WeekPay(session.player) : AccPaGetEventSC{};
}

DdGiftPackSC& Bags(Player& player) {
    DdGiftPackSC& bags = player.Get<DdGiftPackSC>();
    if (bags.packInfo.empty()) {
        bags = {.actTime = "一直到包送完", .minAmount = 600};
        for (const DropItems& gifts :
             {Gifts({{Named::COPPER_BELL, 2}, {Named::MEAT_BUN, 2}}), Gifts({{Named::BIG_JUICE, 2}, {COIN, 1000}}),
              Gifts({{Named::SUMMON_TICKET, 1}, {Named::MEAT_BUN, 3}}),
              Gifts({{Named::SILVER_BELL, 3}, {Named::CRYSTAL_GRAIN, 5}}),
              Gifts({{Companion(1091), 1}, {Named::EIGHT_TREASURE_RICE, 1}})})
            bags.packInfo.push_back({.award = gifts.rewardItems});
    }
    bags.dayTerms = {2, 3, 4, 5, 0};  // days of the bags after the first one; other clients need them
    return bags;
}
// Players who have taken all bags no longer see the event.
const LiveEvent s_bags(ActivityType::E_EVERT_PACKAGE, 12, [](Session& session) {
    return std::ranges::any_of(Bags(session.player).packInfo, [&](const DdPackInfo& bag) {
        return bag.collectState == WAITS || (bag.collectState != HAD && ArePaymentsOpen(session));
    });
});

// Of a creature that passes through, if the player has paid enough.
enum ThemeStatus { THEME_CLOSED, THEME_REACHED, THEME_TOO_LITTLE, THEME_TAKEN };
ThemespriteInfoSC& Theme(Player& player) {
    ThemespriteInfoSC& theme = player.Get<ThemespriteInfoSC>();
    if (theme.themesprites.empty()) {
        theme = {.actType = 1, .description = "它们从镇上路过，充够了就跟一只走。", .actBanner = "banner_dusk"};
        for (const int creature : {1121, 1081, 1111})
            theme.themesprites.push_back(
                {.petId = SpeciesId(170100000 + creature),
                 .dropItems = Gifts({{Companion(creature), 1}, {Named::EIGHT_TREASURE_RICE, 3}}),
                 .status = THEME_TOO_LITTLE,
                 .needNum = 6800,
                 .totalNeedNum = 6800});
    }
    theme.surplusTime = Days::SecondsToMonday();
    return theme;
}

// ---- A purchase counts for all of these events

void Count(Session& session, int price) {
    Player& player = session.player;
    Buyer& buyer = player.Get<Buyer>();
    buyer.paidToday += price;

    FristPayEventSC& first = FirstPay(player);
    first.fristpayMoney += price;
    Reach(first.fristpay, first.fristpayNeedMoney, first.fristpayMoney);

    AccPaGetEventSC& week = WeekPay(player);
    week.accpayMoney += price;
    Reach(week.accpay, week.accpayNeedMoney, week.accpayMoney);

    DdGiftPackSC& bags = Bags(player);
    bags.tdRechargeNum = buyer.paidToday;
    if (buyer.paidToday >= bags.minAmount && !std::exchange(buyer.counted, true)) {
        if (size_t(bags.rechargeCount) < bags.packInfo.size())
            bags.packInfo[size_t(bags.rechargeCount)].collectState = WAITS;
        ++bags.rechargeCount;
    }
    for (Themesprite& creature : Theme(player).themesprites) {
        creature.needNum = std::max(0.f, creature.needNum - float(price));
        if (creature.status == THEME_TOO_LITTLE && creature.needNum <= 0) creature.status = THEME_REACHED;
    }
}
const OnPurchase s_count(&Count);

// ---- Group purchase: counts the players who buy this week

struct GroupPurchase {
    int buyers = 0;
    SAVED("together", buyers)
};
constexpr int GROUP_GOODS = 200100041;
ServerGiftInfoSC GroupBuy(Server& server, Player& player) {
    constexpr int BUYERS_FOR_LAST_STAGE = 3;
    ServerGiftInfoSC& preset = player.Get<ServerGiftInfoSC>();
    if (preset.goodsId) return preset;  // set by tests and the showcase
    const Buyer& buyer = player.Get<Buyer>();
    ServerGiftInfoSC info{
        .state = !buyer.inGroup    ? CLOSED
                 : buyer.tookGroup ? HAD
                                   : WAITS,
        .num = server.Get<GroupPurchase>().buyers,
        .surplusTime = Days::SecondsToMonday(),
        .goodsId = GROUP_GOODS,
        .goodsName = "拼单包",
        .goodsPrice = 600,
        .reward = {{Named::COPPER_BELL, 5}, {Named::MEAT_BUN, 5}, {Named::SUMMON_TICKET, 1}},
        .allNum = BUYERS_FOR_LAST_STAGE,
        .activityInfo = "一人一包，全谷一起拼。\n\n买的人越多，路上的箱子开得越多。买了的人，箱子人人有份。"};
    const std::pair<int, rec::List<ItemMsg>> stages[] = {{1, {{COIN, 3000}}},
                                                         {2, {{Named::SILVER_BELL, 5}}},
                                                         {BUYERS_FOR_LAST_STAGE, {{Named::HEART_BELL, 1}, {DEW, 100}}}};
    for (int i = 0; i < int(std::size(stages)); ++i) {
        const bool isTaken = std::ranges::count(buyer.groupGifts, i + 1) > 0;
        const bool isOpen = buyer.inGroup && info.num >= stages[i].first;
        info.giftState.push_back({.index = i + 1,
                                  .require = stages[i].first,
                                  .state = isTaken  ? HAD
                                           : isOpen ? WAITS
                                                    : CLOSED,
                                  .reward = stages[i].second});
    }
    return info;
}
const Goods s_group([](Session& session, int goodsId) {  // a second order waits for the next week
    if (goodsId != GROUP_GOODS || std::exchange(session.player.Get<Buyer>().inGroup, true)) return 0;
    ++session.server.Edit<GroupPurchase>().buyers;
    return 600;
});

// ---- Stage event: how many creatures have joined players and bots this week

enum StageGift { GIFT_TAKEN, GIFT_READY, GIFT_TOO_EARLY };  // StageItemInfo::isCanGet

// Number of creatures that joined this week. Those that have left since still count.
int CountNew(Player& player) {
    Buyer& buyer = player.Get<Buyer>();
    const int creatures = int(player.cards.size());
    buyer.newCreatures = std::max(buyer.newCreatures, creatures - buyer.creatures);
    buyer.creatures = creatures - buyer.newCreatures;  // drops when creatures leave, so that later ones count in full
    return buyer.newCreatures;
}

// Bots get up to eight creatures a week.
double CountNewOfBot(const Bot& bot) { return bot.id % 9; }

StageActivityInfoSC DescribeStages(Server& server, Player& player, double weekProgress = GetWeekProgress()) {
    StageActivityInfoSC& preset = player.Get<StageActivityInfoSC>();
    if (preset.totalNum) return preset;
    StageActivityInfoSC info{.isRank = true,
                             .totalNum = 60,
                             .leftTime = Days::SecondsToMonday(),
                             .activityDesc = "数一数，这周谷里又有多少铃兽有了家。数到台阶上，人人有份。"};
    info.oweRank = StageRankItemInfo{.name = player.info.name};
    CountNew(player);
    for (const LeaderboardEntry& entry : Rank(
             server, &CountNewOfBot, [](const Player& one) { return double(one.Get<Buyer>().newCreatures); },
             weekProgress)) {
        const StageRankItemInfo row{.rank = entry.rank, .name = entry.name, .outPut = int(entry.amount)};
        info.curPro += row.outPut;
        if (info.rankItems.size() < 10) info.rankItems.push_back(row);
        if (entry.id == player.info.id) info.oweRank = row;
    }
    const std::pair<int, std::array<ItemMsg, 3>> stages[] = {
        {10, {{{COIN, 500}, {Named::MEAT_BUN, 2}, {Named::COPPER_BELL, 2}}}},
        {30, {{{COIN, 1500}, {Named::MEAT_BUN, 5}, {Named::SILVER_BELL, 2}}}},
        {60, {{{COIN, 4000}, {Named::EIGHT_TREASURE_RICE, 2}, {Named::SUMMON_TICKET, 2}}}}};
    for (int i = 0; i < int(std::size(stages)); ++i) {
        StageAcItemInfo stage{.targetNum = stages[i].first};
        for (int type = 1; type <= 3; ++type) {
            const bool isTaken = std::ranges::count(player.Get<Buyer>().stageGifts, i * 10 + type) > 0;
            stage.staItems.push_back({.type = type,
                                      .isCanGet = isTaken                          ? GIFT_TAKEN
                                                  : info.curPro >= stages[i].first ? GIFT_READY
                                                                                   : GIFT_TOO_EARLY,
                                      .rewards = {stages[i].second[size_t(type - 1)]}});
        }
        info.activitys.push_back(stage);
    }
    return info;
}
void TakeStage(Session& session, const GetStageRewardCS& request) {
    StageActivityInfoSC info = DescribeStages(session.server, session.player);
    if (size_t(request.index) >= info.activitys.size()) return session.Error("没有这一级。");
    auto& rewards = info.activitys[size_t(request.index)].staItems;
    const auto reward = std::ranges::find(rewards, request.type, &StageItemInfo::type);
    if (reward == rewards.end() || reward->isCanGet != GIFT_READY) return session.Error("还轮不到。");
    session.player.Get<Buyer>().stageGifts.push_back(request.index * 10 + request.type);
    session.Give(reward->rewards);
    reward->isCanGet = GIFT_TAKEN;
    session.Reply(GetStageRewardSC{.updateInfo = *reward});
}

// ---- Gifts for time online, in steps. The time goes on while a gift waits to be taken.

int GetStepSeconds(int step) {
    const auto& steps = GetTable<XwLocalActiviyInfo>("activity").m_onlineRewardList;
    return 60 * (steps[size_t(step)].m_OnlineTime - (step ? int(steps[size_t(step) - 1].m_OnlineTime) : 0));
}
OnlineGiftInfoSC DescribeOnlineGift(Player& player) {
    const auto& steps = GetTable<XwLocalActiviyInfo>("activity").m_onlineRewardList;
    const Buyer& buyer = player.Get<Buyer>();
    if (size_t(buyer.stayed) >= steps.size()) return {.isOverToday = true};
    const int passed = int((GetPlayed(player) - buyer.stepBegan) / 1000);
    return {.progress = steps[size_t(buyer.stayed)].m_OnlineTime,
            .timeRemaining = std::max(0, GetStepSeconds(buyer.stayed) - passed)};
}
void TakeOnlineGift(Session& session, const GetOnlineGiftCS& request) {
    const OnlineGiftInfoSC now = DescribeOnlineGift(session.player);
    if (now.isOverToday || now.progress != request.progress || now.timeRemaining > 2)
        return session.Error("再坐一会儿。");
    Buyer& buyer = session.player.Get<Buyer>();
    const auto gifts =
        RollDrop(session.server,
                 GetTable<XwLocalActiviyInfo>("activity").m_onlineRewardList[size_t(buyer.stayed)].m_OnlineRewardId);
    buyer.stepBegan += int64_t(GetStepSeconds(buyer.stayed++)) * 1000;
    session.Give(gifts);
    session.Reply(GetOnlineGiftSC{.award = gifts, .next = DescribeOnlineGift(session.player)});
}

// ---- The newcomers' bag: on sale for three days after the first login

constexpr int NEWCOMER_GOODS = 200100042;
ZqflDisposerInfoSC& Newcomer(Player& player) {
    ZqflDisposerInfoSC& bag = player.Get<ZqflDisposerInfoSC>();
    if (!bag.goodsId)
        bag = {
            .dropItems = Gifts({{Named::SUMMON_TICKET, 10}, {Named::SILVER_BELL, 10}, {Named::EIGHT_TREASURE_RICE, 3}}),
            .goodsId = NEWCOMER_GOODS,
            .goodsName = "新客包",
            .goodsPrice = 600,
            .activityIntro = "头三天才有，一人一包。"};
    if (const int64_t first = player.Get<Buyer>().first)  // in whole seconds: other clients only notice an end at 0
        bag.time = int(std::max<int64_t>(0, first + 3 * DAY - Clock::UnixMs() + 999) / 1000 * 1000);
    return bag;
}
const Goods s_newcomer([](Session& session, int goodsId) {  // a second order waits until the first bag is taken
    if (goodsId != NEWCOMER_GOODS || Newcomer(session.player).isGetReward == WAITS) return 0;
    Newcomer(session.player).isGetReward = WAITS;
    session.Push(Newcomer(session.player));
    return 600;
});
void TakeNewcomer(Session& session) {
    ZqflDisposerInfoSC& bag = Newcomer(session.player);
    if (bag.isGetReward != WAITS) return session.Error("先买一包。");
    bag.isGetReward = HAD;
    session.Give(bag.dropItems->rewardItems);
    session.Reply();
}

// The time until the player gets the creature of the seventh day; -1 once it is taken.
HeroGetStateSC GetSeventhDayCreature(Session& session) {
    constexpr int SEVENTH = 7;
    const int days = session.player.Get<GetLoginCountSC>().loginCount;
    bool isTaken = days > SEVENTH;
    for (const Activity& activity : session.player.Get<GetActivityListSC>().activityList)
        for (const ActivityState& state : session.player.Get<GetActivityStateSC>().activityState)
            if (activity.activityType == ActivityType::E_EVERY_DAY && state.activityId == activity.activityId)
                for (size_t i = 0; i < std::min(activity.rewardRequire.size(), state.awardState.size()); ++i)
                    if (activity.rewardRequire[i] == SEVENTH) isTaken = state.awardState[i] == AwardState::TAKEN;
    return {.playerGetTime = isTaken           ? -1
                             : days >= SEVENTH ? 0
                                               : Days::SecondsUntil(Days::Today() + SEVENTH - days),
            .id = SEVENTH};
}

// ---- A new day, a new week

void BeginDay(Session& session, int) {
    Player& player = session.player;
    Buyer& buyer = player.Get<Buyer>();
    buyer.paidToday = buyer.stayed = 0;
    buyer.counted = false;
    buyer.wasHere = true;
    buyer.stepBegan = GetPlayed(player);
    Bags(player).tdRechargeNum = 0;
    session.Push(DescribeOnlineGift(player));
}

// Mails the rewards of this week's events that the player earned but didn't collect.
void SendRest(Server& server, Player& player) {
    rec::List<ItemMsg> rest;
    const AccPaGetEventSC& paid = player.Get<AccPaGetEventSC>();
    for (size_t i = 0; i < std::min(paid.accpay.size(), paid.dropList.size()); ++i)
        if (paid.accpay[i] == REACHED) AddItems(rest, paid.dropList[i].rewardItems);
    const auto& creatures = player.Get<ThemespriteInfoSC>().themesprites;  // only one can be chosen
    const auto creature = std::ranges::find(creatures, int(THEME_REACHED), &Themesprite::status);
    if (creature != creatures.end() && creature->dropItems) AddItems(rest, creature->dropItems->rewardItems);
    const ServerGiftInfoSC group = GroupBuy(server, player);
    if (group.state == WAITS) AddItems(rest, group.reward);
    for (const GiftState& stage : group.giftState)
        if (stage.state == WAITS) AddItems(rest, stage.reward);
    // Not for players who were away all week.
    if (LiveEvent::IsLevelReached(player, ActivityType::E_STAGE_ACTIVITY) && player.Get<Buyer>().wasHere)
        for (const StageAcItemInfo& stage : DescribeStages(server, player, 1).activitys)
            for (const StageItemInfo& gift : stage.staItems)
                if (gift.isCanGet == GIFT_READY) AddItems(rest, gift.rewards);
    if (!rest.empty()) SendMail(server, player, "上周落下的", "一周过完了，这份是你的，给你留着呢。", rest);
}
void EndWeek(Server& server, int) {
    for (Player* player : server.GetPlayers()) SendRest(server, *player);
    for (Player* player : server.GetPlayers()) {
        player->Get<AccPaGetEventSC>() = {};
        player->Get<ThemespriteInfoSC>() = {};
        Buyer& buyer = player->Get<Buyer>();
        buyer.inGroup = buyer.tookGroup = buyer.wasHere = false;
        buyer.groupGifts.clear();
        buyer.stageGifts.clear();
        buyer.creatures = int(player->cards.size());
        buyer.newCreatures = 0;
    }
    server.Edit<GroupPurchase>().buyers = 0;
}

void Welcome(Session& session) {
    int64_t& first = session.player.Get<Buyer>().first;
    if (!first) first = Clock::UnixMs();
}
void TakeForFirst(Session& session, const FristPayGetAwardCS& request) {
    FristPayEventSC& event = FirstPay(session.player);
    if (!TakeStep(session, event.fristpay, event.dropList, size_t(request.index))) return;
    session.Reply(FristPayGetAwardSC{.award = event.dropList[size_t(request.index)].rewardItems});
}
void TakeForWeek(Session& session, const AccPayGetAwardCS& request) {
    AccPaGetEventSC& event = WeekPay(session.player);
    if (TakeStep(session, event.accpay, event.dropList, size_t(request.index)))
        session.Reply(AccPayGetAwardSC{.award = event.dropList[size_t(request.index)].rewardItems});
}
void TakeBag(Session& session, const DdGiftPackCollectCS& request) {
    auto& bags = Bags(session.player).packInfo;
    const size_t bag = size_t(request.index);
    if (bag >= bags.size() || bags[bag].collectState != WAITS) return session.Error("这包还没到日子。");
    bags[bag].collectState = HAD;
    session.Give(bags[bag].award);
    session.Reply(DdGiftPackCollectSC{.index = request.index, .award = bags[bag].award});
}
void ChooseCompanion(Session& session, const GetThemespriteCS& request) {
    auto& creatures = Theme(session.player).themesprites;
    const auto chosen = std::ranges::find(creatures, request.petIndex, &Themesprite::petId);
    if (chosen == creatures.end() || chosen->status != THEME_REACHED) return session.Error("它还在看你。");
    for (Themesprite& creature : creatures)  // only one can be chosen
        creature.status = &creature == &*chosen ? THEME_TAKEN : THEME_CLOSED;
    if (chosen->dropItems) session.Give(chosen->dropItems->rewardItems);
    session.Reply(GetThemespriteSC{.themesprites = creatures});
}
void TakeGroupBag(Session& session) {
    const ServerGiftInfoSC info = GroupBuy(session.server, session.player);
    if (info.state != WAITS) return session.Error("先买一包。");
    session.player.Get<Buyer>().tookGroup = true;
    session.Give(info.reward);
    session.Reply();
}
void TakeGroupGift(Session& session, const GetStageGiftSC& request) {
    const auto stages = GroupBuy(session.server, session.player).giftState;
    const auto stage = std::ranges::find(stages, request.index, &GiftState::index);
    if (stage == stages.end() || stage->state != WAITS) return session.Error("人还不够。");
    session.player.Get<Buyer>().groupGifts.push_back(request.index);
    session.Give(stage->reward);
    session.Reply();
}
std::optional<ServerGiftInfoSC> OfferGroupBuy(Session& session) {
    if (!ArePaymentsOpen(session) && !session.player.Get<Buyer>().inGroup) return {};
    return GroupBuy(session.server, session.player);
}
TargetActivityRedPointSC GetStagesRedPoint(Session& session) {
    return {.show = std::ranges::any_of(
                DescribeStages(session.server, session.player).activitys, [](const StageAcItemInfo& stage) {
                    return std::ranges::count(stage.staItems, int(GIFT_READY), &StageItemInfo::isCanGet) > 0;
                })};
}
const RedPoint s_privilege(WAITS_PRIVILEGE,
                           [](Session& session) { return Newcomer(session.player).isGetReward == WAITS; });
const RedPoint s_companion(WAITS_COMPANION, [](Session& session) {
    return std::ranges::count(Theme(session.player).themesprites, int(THEME_REACHED), &Themesprite::status) > 0;
});
void ShowNewcomer(Session& session) {
    const ZqflDisposerInfoSC& bag = Newcomer(session.player);
    const bool isOnSale = bag.time > 0 && ArePaymentsOpen(session);
    session.Reply(isOnSale || bag.isGetReward == WAITS ? bag : ZqflDisposerInfoSC{});
}
void EndNewcomer(Session& session) {
    ZqflDisposerInfoSC& bag = Newcomer(session.player);
    if (std::exchange(bag.isGetReward, 2) == 1)  // bought but not collected
        SendMail(session.server, session.player, "你的新客包", "买了忘了拿，给你送来了。", bag.dropItems->rewardItems);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(shop_welfare) {
    router.AfterRequest([](Session& session) { CountNew(session.player); });
    router.OnEnter(&Welcome);
    router.OnNewDay(&BeginDay);
    router.OnNewWeek(&EndWeek);
    router.PushOnChange<HeroGetStateSC>(&GetSeventhDayCreature, &HeroGetStateSC::playerGetTime);
    router.PushOnChange<FristPayEventSC>(&OfferFirstGifts);
    router.PushOnChange<AccPaGetEventSC>(&OfferWeekGifts, &AccPaGetEventSC::lastTime);

    router.On(&TakeForFirst);
    router.On(&TakeForWeek);
    router.On<DdGiftPackCS>([](Session& session) { session.Reply(Bags(session.player)); });
    router.On(&TakeBag);
    router.On<ThemespriteInfoCS>([](Session& session) { session.Reply(Theme(session.player)); });
    router.On(&ChooseCompanion);

    router.On<ServerGiftInfoSC>([](Session& session) { session.Reply(GroupBuy(session.server, session.player)); });
    router.On<GetGroupGiftCS>(&TakeGroupBag);
    router.On(&TakeGroupGift);
    router.PushOnChange<ServerGiftInfoSC>(&OfferGroupBuy, &ServerGiftInfoSC::surplusTime);

    router.On<StageActivityInfoCS>(
        [](Session& session) { session.Reply(DescribeStages(session.server, session.player)); });
    router.On<GetStageRewardCS>(&TakeStage);
    router.On<StageActivityRedPointCS>([](Session& session) { session.Reply(GetStagesRedPoint(session)); });
    router.PushOnChange<TargetActivityRedPointSC>(StageActivityRedPointCS::MESSAGE, &GetStagesRedPoint);

    router.On<OnlineGiftInfoCS>([](Session& session) { session.Reply(DescribeOnlineGift(session.player)); });
    router.On<GetOnlineGiftCS>(&TakeOnlineGift);

    router.On<ZqflDisposerInfoCS>(&ShowNewcomer);
    router.On<GetPrivilegeGiftCS>(&TakeNewcomer);
    router.On<PrivilegeOverCS>(&EndNewcomer);
}
