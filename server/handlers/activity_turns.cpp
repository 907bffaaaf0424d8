// Activities that take turns, one week each. Each week has one of COUNTING and one of LEADING.
#include "Activities.h"
#include "Bots.h"
#include "Days.h"
#include "Drops.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Scheduler.h"
#include "Server.h"
#include "Spending.h"
#include "Tasks.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_stones.h"

namespace {

using enum ActivityType;

struct Turn {
    int id;
    ActivityType kind;
    const char *name, *icon, *intro;
    struct Step {
        int required;
        ItemMsg gift;
    };
    std::vector<Step> steps;
};
const Turn COUNTING[] = {{.id = 121,
                          .kind = E_SPENDING,
                          .name = "露水钱",
                          .icon = "banner_dew",
                          .intro = "这一周花出去的露珠，井都记着。",
                          .steps = {{100, {.itemId = Named::COPPER_BELL, .itemCount = 2}},
                                    {300, {.itemId = Named::BEAN_BUN, .itemCount = 5}},
                                    {600, {.itemId = Named::COPPER_BELL, .itemCount = 8}}}},
                         {.id = 122,
                          .kind = E_RANKING,
                          .name = "谁带得好",
                          .icon = "banner_fair",
                          .intro = "周日晚上排一排，奖寄到信箱。",
                          .steps = {{1, {.itemId = Named::BELL_CHIPS, .itemCount = 200}},
                                    {3, {.itemId = Named::BELL_CHIPS, .itemCount = 120}},
                                    {10, {.itemId = Named::BELL_CHIPS, .itemCount = 60}}}},
                         {.id = 123,
                          .kind = E_RECHARGE_SCORE_EXCHANGE,
                          .name = "攒拳头",
                          .icon = "banner_fair",
                          .intro = "打赢一场，攒一分。攒够了来换。",
                          .steps = {{20, {.itemId = Named::BELL_CHIPS, .itemCount = 20}},
                                    {50, {.itemId = Named::RIVER_STONE, .itemCount = 1}},
                                    {100, {.itemId = Named::BELL_CHIPS, .itemCount = 120}}}}};
const Turn LEADING[] = {
    {124, E_MORE_FROM_MASTERS, "师傅请客", "activity_banner_01", "这一周四位师傅高兴，赢了他们，东西给双份。"},
    {125, E_TO_THE_SHOP, "逛集市", "activity_banner_02", "集市的摊子摆满了。缺露珠，缺麦币，都去那儿看看。"},
    {126, E_MORE_ON_THE_ROAD, "路上双份", "activity_banner_03",
     "这一周在路上和人比试，赢了，东西给双份。顺路比的也算。"},
    {127, E_VIP_GIFT, "熟客的椅子", "activity_banner_04", "熟客坐得久一点，也跑得多一点。去看看都有什么。"},
    {128, E_MORE_LESSONS, "学得快", "activity_banner_01",
     "这一周和人比试，铃兽学到的是平时的两倍。顺路比的不算，得它们自己上场。"}};

template <size_t N>
const Turn& Now(const Turn (&turns)[N]) {
    return turns[size_t((Days::Today() - Days::Weekday()) / Days::WEEK) % N];
}

Activity Make(const Turn& turn) {
    Activity activity{.activityId = turn.id,
                      .activityType = turn.kind,
                      .activityOrder = turn.id,
                      .activityName = turn.name,
                      .activityIcon = turn.icon,
                      .activityDateDescription = "到周日晚上",
                      .timeInDay_1 = "0.0",
                      .timeInDay_2 = "0.0",
                      .timeInDay_3 = "0.0",
                      .activityIntro = turn.intro};
    for (const Turn::Step& step : turn.steps) {
        activity.rewardRequire.push_back(step.required);
        activity.rewardDrops.push_back({.rewardItems = {step.gift}});
    }
    return activity;
}

struct Week {
    int64_t fights = -1;  // won fights that have been turned into points; -1 before the first count
    SAVED("activityWeek", fights)
};
const OnActivity s_count([](Session& session, const Activity& activity, ActivityState& state) {
    Player& player = session.player;
    const int kind = activity.activityType;
    if (kind == E_TO_THE_SHOP) state.isOpen = ArePaymentsOpen(session);  // it leads to the dew that is for sale
    if (activity.activityId != Now(COUNTING).id) return;
    const int64_t fights = CountDone(player, TaskKind::FIGHT);
    const int64_t before = std::exchange(player.Get<Week>().fights, fights);
    if (kind == E_RECHARGE_SCORE_EXCHANGE && before >= 0)
        state.ext += int(std::max<int64_t>(0, fights - before));  // older saved games may hold a higher count
    if (kind == E_SPENDING) state.progress = int(player.Get<Spending>().diamonds);
    if (kind != E_RANKING) return;
    const int power = player.Summary().fightingCapacity;
    int place = 1;
    for (const Bot& bot : Bots()) place += bot.power > power;
    for (Player* other : session.server.GetPlayers()) place += other->Summary().fightingCapacity > power;
    state.other = std::to_string(place) + "_" + std::to_string(power);
});

// Marks on the main screen and in the hall of fights, shown while this week's activity doubles what can be won there.
const LiveEvent s_masters(E_MORE_FROM_MASTERS, 1, [](Session&) { return IsOnThisWeek(E_MORE_FROM_MASTERS); });
const LiveEvent s_lessons(E_DOUBLE_EXPERIENCE, 1, [](Session&) { return IsOnThisWeek(E_MORE_LESSONS); });
const LiveEvent s_road(E_DOUBLE_DROPS, 1, [](Session&) { return IsOnThisWeek(E_MORE_ON_THE_ROAD); });

}  // namespace

rec::List<Activity> GetActivitiesOfTheWeek() { return {Make(Now(COUNTING)), Make(Now(LEADING))}; }

bool IsOnThisWeek(ActivityType what) { return Now(LEADING).kind == what; }
rec::List<ItemMsg> DoubleIfOn(rec::List<ItemMsg> items, ActivityType what) {
    if (IsOnThisWeek(what))
        for (ItemMsg& item : items) item.itemCount *= 2;
    return items;
}

void EndActivity(Server& server, Player& player, const GetActivityListSC& list, const ActivityState& state) {
    const auto activity = std::ranges::find(list.activityList, state.activityId, &Activity::activityId);
    if (activity == list.activityList.end()) return;
    rec::List<ItemMsg> reached = SpendPoints(*activity, state);
    const bool isTakenOnce = activity->activityType == E_SPENDING || activity->activityType == E_EVERY_DAY;
    for (size_t i = 0; isTakenOnce && i < state.awardState.size(); ++i)
        if (state.awardState[i] == AwardState::READY) AddItems(reached, activity->rewardDrops.at(i).rewardItems);
    if (!reached.empty()) SendMail(server, player, activity->activityName, "到了没拿的，给你留着呢。", reached);
    if (activity->activityType != E_RANKING) return;
    const int place = std::atoi(state.other.c_str());
    for (size_t i = 0; place > 0 && i < activity->rewardRequire.size(); ++i)
        if (place <= activity->rewardRequire[i])
            return SendMail(server, player, activity->activityName, "上周排第" + std::to_string(place) + "。",
                            activity->rewardDrops.at(i).rewardItems);
}
