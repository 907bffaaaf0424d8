// Activities for paying players: month cards, the growth fund, and monthly rewards for VIPs. Also what opens by itself
// when a player logs in.
#include <numeric>

#include "Activities.h"
#include "Days.h"
#include "Drops.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "PlayerLevels.h"
#include "Router.h"
#include "Server.h"
#include "advertisements.h"
#include "mall_catalogue.h"
#include "named_currencies.h"
#include "named_items.h"
#include "vip.h"

namespace {

using enum ActivityType;
using enum AwardState;

constexpr int DEW = Player::CRYSTAL, COIN = Player::GOLD;
DropItems Gifts(std::initializer_list<ItemMsg> items) { return {.rewardItems = items}; }

enum List { EVERYBODY, WELFARE, GUESTS };
// MAX_SINGLE_REWARDS: rewards per month for single purchases of the same price.
constexpr int ROUNDS = 5, MAX_SINGLE_REWARDS = 3;
constexpr int FUND_GOODS = 200100043, BAG_GOODS = 200100051;

Activity Offer(int id, ActivityType kind, int where, const char* name, const char* intro, const char* banner,
               std::initializer_list<std::pair<int, DropItems>> steps) {
    Activity activity{.activityId = id,
                      .activityType = kind,
                      .activityOrder = id,
                      .activityName = name,
                      .activityIcon = banner,
                      .activityDateDescription = where == WELFARE ? "一直都在" : "到月底",
                      .activityStartDate = "1号",
                      .activityEndDate = "月底",
                      .timeInDay_1 = "0.0",
                      .timeInDay_2 = "0.0",
                      .timeInDay_3 = "0.0",
                      .activityIntro = intro,
                      .activityClass = where};
    for (const auto& [need, gifts] : steps) {
        activity.rewardRequire.push_back(need);
        activity.rewardDrops.push_back(gifts);
    }
    return activity;
}
Activity MonthCard(int id, ActivityType kind, const char* name, int drop) {
    Activity card = Offer(id, kind, WELFARE, name, "", "banner_dew", {});
    card.activitySpeArgs = drop;
    return card;
}
Activity Fund() {
    Activity fund = Offer(
        103, E_FUND, WELFARE, "长高基金", "先存着，长高了一样一样取。", "banner_fair",
        {{10, Gifts({{DEW, 100}})}, {20, Gifts({{DEW, 200}})}, {30, Gifts({{DEW, 400}})}, {40, Gifts({{DEW, 800}})}});
    fund.requireText = {"长到10级", "长到20级", "长到30级", "长到40级"};
    fund.goodsId = FUND_GOODS;
    fund.goodsName = fund.activityName;
    fund.goodsPrice = 9800;
    return fund;
}
Activity GuestBags() {
    Activity bags = Offer(112, E_VIP_CENTRE, GUESTS, "熟客包", "", "banner_fair",
                          {{BAG_GOODS, Gifts({{Named::COPPER_BELL, 3}, {Named::MEAT_BUN, 3}})},
                           {BAG_GOODS + 1, Gifts({{Named::SILVER_BELL, 3}, {Named::BIG_JUICE, 3}})},
                           {BAG_GOODS + 2, Gifts({{Named::SUMMON_TICKET, 3}, {Named::EIGHT_TREASURE_RICE, 2}})}});
    bags.requireText = {"600", "1800", "3000"};
    return bags;
}
// Rewards for purchases of exactly these prices.
Activity Single() {
    Activity single = Offer(113, E_SINGLE_RECHARGE, GUESTS, "一笔一礼", "", "banner_dusk",
                            {{1, Gifts({{Named::COPPER_BELL, 2}, {Named::MEAT_BUN, 2}})},
                             {2, Gifts({{Named::SUMMON_TICKET, 1}, {Named::OSMANTHUS_HONEY, 2}})},
                             {3, Gifts({{Named::SUMMON_TICKET, 3}, {Named::SILVER_BELL, 5}})}});
    single.requireText = {"600", "3000", "6800"};
    return single;
}
Activity Points() {
    return Offer(115, E_RECHARGE_SCORE_EXCHANGE, GUESTS, "攒分换礼", "每充一元，攒一分。", "banner_dew",
                 {{6, Gifts({{Named::MEAT_BUN, 3}})},
                  {30, Gifts({{Named::SUMMON_TICKET, 1}})},
                  {100, Gifts({{Named::SUMMON_TICKET, 3}, {Named::HEART_BELL, 1}})}});
}
// After the last step, the steps begin again, ROUNDS times in all.
Activity RepeatingOffer(int id, int where, const char* name) {
    Activity offer = Offer(id, E_LOOP_CHARGING, where, name, "", "banner_fair",
                           {{60, Gifts({{COIN, 2000}, {Named::COPPER_BELL, 1}})},
                            {240, Gifts({{Named::SILVER_BELL, 2}, {Named::BELL_CHIPS, 30}})},
                            {600, Gifts({{Named::SUMMON_TICKET, 2}, {Named::EIGHT_TREASURE_RICE, 1}})}});
    offer.activitySpeArgs = ROUNDS;
    offer.unlockVipLevel = where == GUESTS;
    return offer;
}

const UsualActivity s_activities[] = {MonthCard(101, E_MONTH_CARD, "月牌", 650211),
                                      MonthCard(102, E_GUEST_CARD, "熟客月牌", 650212),
                                      Fund(),
                                      Offer(111, E_TOTAL_RECHARGE, GUESTS, "越充越多", "", "banner_dew",
                                            {{60, Gifts({{Named::COPPER_BELL, 3}})},
                                             {300, Gifts({{Named::SUMMON_TICKET, 2}})},
                                             {1000, Gifts({{Named::HEART_BELL, 1}})}}),
                                      GuestBags(),
                                      Single(),
                                      RepeatingOffer(114, GUESTS, "熟客轮着拿"),
                                      Points(),
                                      RepeatingOffer(116, EVERYBODY, "充了又充")};

// Sets awardState to how often each step was reached in all rounds and not yet collected.
void CountRounds(const Activity& activity, ActivityState& state) {
    const auto& needs = activity.rewardRequire;
    const int round = std::accumulate(needs.begin(), needs.end(), 0);
    if (round < 1) return;
    state.hasaAwardTimes.resize(state.awardState.size());
    state.ext = std::min(ROUNDS, state.progress / round + 1);
    for (size_t i = 0; i < std::min(state.awardState.size(), needs.size()); ++i) {
        const int reached = state.progress < needs[i] ? 0 : std::min(ROUNDS, (state.progress - needs[i]) / round + 1);
        state.awardState[i] = reached - state.hasaAwardTimes[i];
    }
}

bool IsMonthly(const Activity& activity) {
    return activity.activityClass == GUESTS || activity.activityType == E_LOOP_CHARGING;
}

// Month cards give a present each day, the fund one for each step of levels.
bool IsCard(int kind) { return kind == E_MONTH_CARD || kind == E_GUEST_CARD; }
const OnActivity s_offers([](Session& session, const Activity& activity, ActivityState& state) {
    Player& player = session.player;
    const auto updateCard = [&](bool hasCard) {
        const bool isNew = state.awardState.empty() || state.awardState[0] == NEEDS_CARD;
        if (!hasCard || isNew) state.awardState = {hasCard ? READY : NEEDS_CARD};
    };
    const auto updateSteps = [&] {
        for (size_t i = 0; i < std::min(state.awardState.size(), activity.rewardRequire.size()); ++i)
            if (!state.awardState[i] && state.progress >= activity.rewardRequire[i]) state.awardState[i] = READY;
    };
    switch (activity.activityType) {
        case E_MONTH_CARD: updateCard(player.Get<MallInfoSC>().monthcard > 0); break;
        case E_GUEST_CARD: updateCard(player.Get<MallInfoSC>().vipmonthcard > 0); break;
        case E_VIP_CENTRE: state.other = "0_1_2"; break;  // VIP levels
        case E_SINGLE_RECHARGE: state.awardTimesLimit.assign(state.awardState.size(), MAX_SINGLE_REWARDS); break;
        case E_LOOP_CHARGING: CountRounds(activity, state); break;
        case E_FUND:
            state.progress = player.info.level;
            if (state.ext) updateSteps();  // the player has bought it
            break;
        case E_TOTAL_RECHARGE:
            if (activity.activityClass == GUESTS) updateSteps();
            break;
    }
    // While payments are closed, players only see the month cards and the fund that they have bought. Monthly rewards
    // that they have reached come by mail.
    const bool isCard = IsCard(activity.activityType), isFund = activity.activityType == E_FUND;
    const auto taken = std::ranges::count(state.awardState, TAKEN);
    const bool isBought =
        (isCard && state.awardState[0] != NEEDS_CARD) || (isFund && state.ext && taken < std::ssize(state.awardState));
    if (isCard || isFund || IsMonthly(activity)) state.isOpen = isBought || ArePaymentsOpen(session);
});

template <class F>  // void(const Activity&, ActivityState&)
void ForEach(Player& player, F&& change) {
    for (const Activity& activity : player.Get<GetActivityListSC>().activityList)
        for (ActivityState& state : player.Get<GetActivityStateSC>().activityState)
            if (state.activityId == activity.activityId) change(activity, state);
}

const OnPurchase s_countForGuests([](Session& session, int price) {
    constexpr int CENTS_PER_DEW = 10, CENTS_PER_POINT = 100;
    ForEach(session.player, [price](const Activity& activity, ActivityState& state) {
        const int kind = activity.activityType;
        if (!IsMonthly(activity)) return;
        if (kind == E_TOTAL_RECHARGE || kind == E_LOOP_CHARGING) state.progress += price / CENTS_PER_DEW;
        if (kind == E_RECHARGE_SCORE_EXCHANGE) state.ext += price / CENTS_PER_POINT;
        for (size_t i = 0; kind == E_SINGLE_RECHARGE && i < state.awardState.size(); ++i)
            if (activity.requireText.at(i) == std::to_string(price) &&
                state.awardState[i] + state.hasaAwardTimes.at(i) < MAX_SINGLE_REWARDS)
                ++state.awardState[i];
    });
});

const Goods s_activityGoods([](Session& session, int goodsId) {
    constexpr int FUND_PRICE = 9800, BAG_PRICES[] = {600, 1800, 3000};
    const bool isFund = goodsId == FUND_GOODS;
    const size_t bag = size_t(goodsId - BAG_GOODS);
    if (!isFund && bag >= std::size(BAG_PRICES)) return 0;
    int price = 0;  // 0 if the goods would bring nothing now; the order is then kept
    ForEach(session.player, [&](const Activity& activity, ActivityState& state) {
        if (activity.activityType != (isFund ? E_FUND : E_VIP_CENTRE)) return;
        int32_t& bought = isFund ? state.ext : state.awardState.at(bag);
        auto& steps = state.awardState;
        const bool isAllTaken = isFund && std::ranges::count(steps, TAKEN) == std::ssize(steps);
        if (bought == 1 && !isAllTaken) return;
        if (isAllTaken) std::ranges::fill(steps, 0);  // bought a second time, so all steps can be collected again
        bought = 1;
        price = isFund ? FUND_PRICE : BAG_PRICES[bag];
        session.Push(UpdateActivityStateSC{.activityState = state});
        if (isFund) session.Push(ActivityExtActionCS{.activityId = state.activityId});
    });
    return price;
});

// Resets the monthly activities, and mails the rewards that the player didn't collect.
void BeginMonth(Session& session, int) {
    rec::List<ItemMsg> forgotten;
    ForEach(session.player, [&](const Activity& activity, ActivityState& state) {
        if (!IsMonthly(activity)) return;
        const int kind = activity.activityType;
        for (size_t i = 0; i < std::min(state.awardState.size(), activity.rewardDrops.size()); ++i)
            for (int left = kind == E_SINGLE_RECHARGE || kind == E_LOOP_CHARGING ? state.awardState[i]
                                                                                 : state.awardState[i] == READY;
                 left > 0; --left)
                AddItems(forgotten, activity.rewardDrops[i].rewardItems);
        AddItems(forgotten, SpendPoints(activity, state));
        std::ranges::fill(state.awardState, 0);
        std::ranges::fill(state.hasaAwardTimes, 0);
        state.progress = state.ext = 0;
    });
    if (!forgotten.empty())
        SendMail(session.server, session.player, "上个月落下的", "一个月过完了，没拿的都给你留着呢。", forgotten);
}

// ---- What opens by itself at the login: a picture of the fair in a new week, an offer on Saturdays. On other days,
// and on the player's first day, nothing does, so that players can start at once.

struct Greeting {
    bool hasBeenHere = false, isNewDay = false, isNewWeek = false;
    SAVED("greeting", hasBeenHere, isNewDay, isNewWeek)
};

void ChooseAdvertisement(Session& session) {
    constexpr std::pair<ActivityType, int> OFFERS[] = {// for money, with their minimum level
                                                       {E_FLASH_COMING, 8},
                                                       {E_EVERT_PACKAGE, 12},
                                                       {E_MYSTERY_PACKAGE, 12},
                                                       {E_FLASH_THEME, 15}};
    constexpr int SATURDAY = 5;
    Greeting& greeting = session.player.Get<Greeting>();
    auto& order = session.player.Get<GetActivityListSC>().orderList;
    order.clear();
    std::vector<int> open;
    for (const auto& [type, level] : OFFERS)
        if (session.player.info.level >= level) open.push_back(type);
    if (HasFeature(session.player, SystemType::E_PET_COMING_ID)) open.push_back(E_TURN_TABLE);
    if (greeting.isNewWeek && !open.empty())
        session.Push(OpenAdvertisementSC{.adtList = {{.url = "notice_fair", .desplayType = 1}}});
    else if (greeting.isNewDay && Days::Weekday() == SATURDAY && !open.empty()) {
        const int offer = open[size_t(Days::Today()) % open.size()];
        if (offer == E_TURN_TABLE || ArePaymentsOpen(session))
            order.push_back({.activityId = offer, .winPhotoIndex = 1});
    }
    greeting = {.hasBeenHere = true};
}

}  // namespace

SERVER_HANDLERS(shop_offers) {
    router.OnNewDay([](Session& session, int) {
        ForEach(session.player, [](const Activity& activity, ActivityState& state) {
            if (IsCard(activity.activityType)) state.awardState.clear();
        });
        Greeting& greeting = session.player.Get<Greeting>();
        greeting.isNewDay = greeting.hasBeenHere;
    });
    router.OnNewWeek([](Session& session, int) {
        ForEach(session.player, [](const Activity& activity, ActivityState& state) {
            if (activity.activityType == E_BARTER) state.awardState = state.awardTimesLimit;
        });
        Greeting& greeting = session.player.Get<Greeting>();
        greeting.isNewWeek = greeting.hasBeenHere;
    });
    router.OnNewMonth(&BeginMonth);
    router.OnEnter(&ChooseAdvertisement);
    router.On<ReceiveVipGiftCS>([](Session& session, const ReceiveVipGiftCS& request) {
        auto& list = session.player.Get<GetActivityListSC>().activityList;
        for (ActivityState& state : session.player.Get<GetActivityStateSC>().activityState) {
            const auto activity = std::ranges::find(list, state.activityId, &Activity::activityId);
            const size_t bag = size_t(request.index) - 1;
            if (activity == list.end() || activity->activityType != E_VIP_CENTRE || bag >= state.awardState.size())
                continue;
            if (state.awardState[bag] != READY) break;
            state.awardState[bag] = TAKEN;
            session.Give(activity->rewardDrops.at(bag).rewardItems);
            session.Push(UpdateActivityStateSC{.activityState = state});
            return session.Reply();
        }
        session.Error("先买一包。");
    });
}
