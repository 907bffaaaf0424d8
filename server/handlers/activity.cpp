// The daily sign-in, and the activities of the events window.
#include "Activities.h"
#include "Days.h"
#include "Drops.h"
#include "OpeningHours.h"
#include "Payments.h"
#include "Router.h"
#include "Server.h"
#include "Shops.h"
#include "Tables.h"
#include "Tasks.h"
#include "daily_sign_in.h"
#include "named_items.h"

namespace {

using enum ActivityType;

// The last one ends at midnight, so that it is never too late for players who come in the evening.
constexpr const char* MEALS[] = {"7:00-10:00", "11:00-14:00", "17:00-24:00"};

// Drop list, shop, item that brings a creature.
constexpr int MEAL_DROP_LIST = 650045, BARTER_SHOP = 13, COMPANION_ITEM = 101101161;

Activity Make(int id, ActivityType kind, int list, const char* name, const char* days, const char* intro) {
    return {.activityId = id,
            .activityType = kind,
            .activityOrder = id,
            .activityName = name,
            .activityIcon = "activity_banner_0" + std::to_string(id),
            .activityDateDescription = days,
            .timeInDay_1 = "0.0",
            .timeInDay_2 = "0.0",
            .timeInDay_3 = "0.0",
            .activityIntro = intro,
            .activityClass = list,
            .activityCenterFrontIcon = "activity_prepose_0" + std::to_string(id)};
}
void AddAward(Activity& activity, int required, int item, int count, const std::string& cost = "") {
    activity.rewardRequire.push_back(required);
    activity.rewardDrops.push_back({.rewardItems = {{.itemId = item, .itemCount = count}}});
    activity.requireStr.push_back(cost);
}

std::string FormatCost(const Shop::Ware& ware) {  // e.g. "100200001_3;100000001_50": item IDs with counts
    std::string cost;
    for (const ItemMsg& price : GetPrice(ware))
        cost += (cost.empty() ? "" : ";") + std::to_string(price.itemId) + "_" + std::to_string(price.itemCount);
    return cost;
}
Activity MakeBarter() {
    Activity barter = Make(1, E_BARTER, 0, "换着用", "赶集的日子都在", "家里多的，换外头少的。");
    for (const Shop::Ware& ware : GetShop(BARTER_SHOP).wares)
        AddAward(barter, int(barter.rewardRequire.size()) + 1, ware.itemId, ware.count, FormatCost(ware));
    return barter;
}

std::vector<Activity>& FeatureActivities() {  // activities of other features, see UsualActivity
    static std::vector<Activity> activities;
    return activities;
}
using Advance = void (*)(Session&, const Activity&, ActivityState&);
std::vector<Advance>& AdvanceCallbacks() {
    static std::vector<Advance> advances;
    return advances;
}

GetActivityListSC UsualActivities() {  // those that are on now
    Activity level = Make(2, E_LEVEL, 0, "长个子", "不急", "长一截，许婆婆给一样。");
    AddAward(level, 5, Named::GRASS_BELL, 5);
    AddAward(level, 10, Named::BEAN_BUN, 5);
    AddAward(level, 15, Named::COPPER_BELL, 3);
    AddAward(level, 20, Player::CRYSTAL, 50);
    Activity daily = Make(3, E_EVERY_DAY, 1, "天天来坐坐", "每天", "来够天数，就有一份。");
    AddAward(daily, 1, Named::DEWBERRY_JUICE, 2);
    AddAward(daily, 3, Named::MULBERRY, 2);
    AddAward(daily, 7, COMPANION_ITEM, 1);
    Activity meals = Make(4, E_MEALS, 1, "开饭了", "每天三顿", "到点来，过点凉。");
    meals.timeInDay_1 = MEALS[0];
    meals.timeInDay_2 = MEALS[1];
    meals.timeInDay_3 = MEALS[2];
    meals.activitySpeArgs = MEAL_DROP_LIST;
    GetActivityListSC usual{.activityList = {MakeBarter(), level, daily, meals}};
    for (const Activity& weekly : GetActivitiesOfTheWeek()) usual.activityList.push_back(weekly);
    for (const Activity& other : FeatureActivities()) usual.activityList.push_back(other);
    return usual;
}

GetActivityStateSC StatesOf(const GetActivityListSC& list) {
    GetActivityStateSC states;
    for (const Activity& activity : list.activityList) {
        ActivityState state{.activityId = activity.activityId, .isOpen = true};
        const size_t count = activity.activityType == E_MEALS ? 3 : activity.rewardRequire.size();
        const bool isExchange = activity.activityType == E_BARTER || activity.activityType == E_RECHARGE_SCORE_EXCHANGE;
        state.awardState.assign(count, activity.activityType == E_BARTER ? 3 : 0);
        state.awardTimesLimit.assign(count, isExchange ? 3 : 0);
        state.hasaAwardTimes.assign(count, 0);
        states.activityState.push_back(state);
    }
    return states;
}

const OnActivity s_usual([](Session& session, const Activity& activity, ActivityState& state) {
    Player& player = session.player;
    const int kind = activity.activityType;
    if (kind == E_LEVEL) state.progress = player.info.level;
    if (kind == E_EVERY_DAY) state.progress = player.Get<GetLoginCountSC>().loginCount;
    if (kind == E_LEVEL || kind == E_EVERY_DAY || kind == E_SPENDING)
        for (size_t i = 0; i < std::min(state.awardState.size(), activity.rewardRequire.size()); ++i)
            if (!state.awardState[i] && state.progress >= activity.rewardRequire[i])
                state.awardState[i] = AwardState::READY;
    if (kind != E_MEALS || state.awardTimesLimit.size() < 3) return;
    for (size_t i = 0; i < 3; ++i) {
        state.awardTimesLimit[i] = OpeningHours(MEALS[i]).Contains(Days::MinuteOfDay());
        const bool isReady = state.awardTimesLimit[i] && !state.hasaAwardTimes[i];
        state.awardState[i] = isReady ? AwardState::READY : AwardState::NOT_REACHED;
    }
});

const GetActivityStateSC& States(Session& session) {
    const auto& list = session.player.Get<GetActivityListSC>().activityList;
    auto& states = session.player.Get<GetActivityStateSC>();
    bool hasListChanged = false;
    for (ActivityState& state : states.activityState)
        if (const auto activity = std::ranges::find(list, state.activityId, &Activity::activityId);
            activity != list.end()) {
            const bool wasOpen = state.isOpen;
            for (const Advance advance : AdvanceCallbacks()) advance(session, *activity, state);
            hasListChanged |= state.isOpen != wasOpen;
        }
    if (hasListChanged) SendActivities(session);
    return states;
}

// Turns to the next day of the 28-day calendar and renews the meals.
void BeginDay(Session& session, int) {
    GetLoginCountSC& month = session.player.Get<GetLoginCountSC>();
    month = {.loginCount = month.loginCount % 28 + 1};
    RenewActivities(session.server, session.player);
    const GetActivityListSC& list = session.player.Get<GetActivityListSC>();
    for (const Activity& activity : list.activityList)
        for (ActivityState& state : session.player.Get<GetActivityStateSC>().activityState) {
            if (state.activityId != activity.activityId) continue;
            if (activity.activityType == E_MEALS) std::ranges::fill(state.hasaAwardTimes, 0);
            if (activity.activityType != E_EVERY_DAY || month.loginCount != 1) continue;
            EndActivity(session.server, session.player, list, state);
            std::ranges::fill(state.awardState, 0);
        }
    session.Push(month);
    SendActivities(session);  // prices may depend on the day
}

void BeginWeek(Session& session, int) {
    const auto& list = session.player.Get<GetActivityListSC>();
    const auto weekly = GetActivitiesOfTheWeek();
    for (ActivityState& state : session.player.Get<GetActivityStateSC>().activityState)
        if (const auto activity = std::ranges::find(weekly, state.activityId, &Activity::activityId);
            activity != weekly.end()) {
            EndActivity(session.server, session.player, list, state);  // ends its previous week if the player was away
            state = StatesOf({.activityList = {*activity}}).activityState[0];
        }
    SendActivities(session);
}

void SignIn(Session& session) {
    enum { NOT_YET, TAKEN, TAKEN_TWICE };  // VIPs get the gifts of some days twice
    static const auto s_month = ReadXmlTable("signInSys");
    GetLoginCountSC& now = session.player.Get<GetLoginCountSC>();
    if (now.loginCount < 1 || now.loginCount > int(s_month.size())) return session.Error("今天没有。");
    auto day = s_month[size_t(now.loginCount - 1)];
    const bool forVip = day["vipLvRequire"] > 0, isVip = session.player.vipLv >= day["vipLvRequire"];
    if (now.getState == TAKEN_TWICE || (now.getState == TAKEN && !(forVip && isVip)))
        return session.Error("今天领过了。");
    const int times = now.getState == NOT_YET && forVip && isVip ? 2 : 1;
    now.getState = forVip && isVip ? TAKEN_TWICE : TAKEN;
    const rec::List<ItemMsg> gift = {{.itemId = day["rewardItemId"], .itemCount = day["rewardItemNum"] * times}};
    session.Give(gift, SHOWN_ELSEWHERE);
    session.Reply(GetLoginAwardSC{.itemList = gift, .getState = now.getState});
}

void ExchangePoints(Session& session, const IntegrationExchangeCS& request) {
    auto& list = session.player.Get<GetActivityListSC>().activityList;
    const auto activity = std::ranges::find(list, request.activityId, &Activity::activityId);
    const size_t index = size_t(request.awardIndex) - 1;
    for (ActivityState& state : session.player.Get<GetActivityStateSC>().activityState) {
        if (state.activityId != request.activityId || activity == list.end() ||
            activity->activityType != E_RECHARGE_SCORE_EXCHANGE)
            continue;
        if (index >= activity->rewardRequire.size() || state.ext < activity->rewardRequire[index]) break;
        if (index < state.awardTimesLimit.size() && index < state.hasaAwardTimes.size() &&
            state.hasaAwardTimes[index] >= state.awardTimesLimit[index])
            break;
        state.ext -= activity->rewardRequire[index];
        if (index < state.hasaAwardTimes.size()) ++state.hasaAwardTimes[index];
        if (!session.Trade({}, activity->rewardDrops.at(index).rewardItems, 1)) return;
        return session.Reply(IntegrationExchangeSC{.activityId = request.activityId, .integration = state.ext});
    }
    session.Error("积分不够。");
}

void TakeAward(Session& session, const GetActivityAwardCS& request) {
    Player& player = session.player;
    auto& list = player.Get<GetActivityListSC>().activityList;
    auto& states = player.Get<GetActivityStateSC>().activityState;
    const auto activity = std::ranges::find(list, request.activityId, &Activity::activityId);
    const auto state = std::ranges::find(states, request.activityId, &ActivityState::activityId);
    const size_t index = size_t(std::max(1, int(request.awardIndex)) - 1);  // a month card's only award is 0
    if (activity == list.end() || state == states.end()) return session.Error("这个已经收摊了。");
    if (activity->activityType == E_RECHARGE_SCORE_EXCHANGE)
        return ExchangePoints(session, {.activityId = request.activityId, .awardIndex = request.awardIndex});
    if (activity->activityType == E_MEALS) {
        for (size_t i = 0; i < state->awardTimesLimit.size(); ++i) {
            if (!state->awardTimesLimit[i] || state->hasaAwardTimes[i]) continue;
            state->hasaAwardTimes[i] = 1;
            session.Give(RollDrop(session.server, activity->activitySpeArgs));
            return session.Reply();
        }
        return session.Error("饭点过了。");
    }
    const bool counts = activity->activityType == E_SINGLE_RECHARGE || activity->activityType == E_BARTER ||
                        activity->activityType == E_LOOP_CHARGING;
    if (index >= state->awardState.size() ||
        (counts ? state->awardState[index] < 1 : state->awardState[index] != AwardState::READY))
        return session.Error("还轮不到。");
    if (activity->activityType == E_BARTER &&
        !Sell(session, GetShop(BARTER_SHOP).wares.at(index), {}, 1, &SendActivities))
        return;
    state->awardState[index] = counts ? state->awardState[index] - 1 : int(AwardState::TAKEN);
    if (counts && index < state->hasaAwardTimes.size()) ++state->hasaAwardTimes[index];
    if (index < activity->rewardDrops.size()) session.Trade({}, activity->rewardDrops[index].rewardItems, 1);
    else session.Give(RollDrop(session.server, activity->activitySpeArgs));
    session.Reply();
    session.Push(UpdateActivityStateSC{.activityState = *state});  // other clients' VIP window waits for it
}

}  // namespace

rec::List<ItemMsg> SpendPoints(const Activity& activity, ActivityState state) {
    rec::List<ItemMsg> items;
    if (activity.activityType != E_RECHARGE_SCORE_EXCHANGE) return items;
    state.hasaAwardTimes.resize(state.awardTimesLimit.size());
    for (size_t i = std::min(activity.rewardRequire.size(), state.awardTimesLimit.size()); i-- > 0;)
        for (int left = state.awardTimesLimit[i] - state.hasaAwardTimes[i];
             left > 0 && state.ext >= activity.rewardRequire[i]; --left) {
            state.ext -= activity.rewardRequire[i];
            AddItems(items, activity.rewardDrops[i].rewardItems);
        }
    return items;
}

// Activities that go on keep their state. Those that have ended are paid out.
void RenewActivities(Server& server, Player& player) {
    auto& list = player.Get<GetActivityListSC>();
    auto& states = player.Get<GetActivityStateSC>();
    const GetActivityListSC before = std::exchange(list, UsualActivities());
    GetActivityStateSC now = StatesOf(list);
    for (const ActivityState& old : states.activityState) {
        const auto same = std::ranges::find(now.activityState, old.activityId, &ActivityState::activityId);
        if (same == now.activityState.end()) {
            EndActivity(server, player, before, old);
            continue;
        }
        const ActivityState fresh = std::exchange(*same, old);
        for (auto list : {&ActivityState::awardState, &ActivityState::awardTimesLimit, &ActivityState::hasaAwardTimes})
            for (size_t i = ((*same).*list).size(); i < (fresh.*list).size(); ++i)  // awards that are new
                ((*same).*list).push_back((fresh.*list)[i]);
    }
    states = now;
}

void SendActivities(Session& session) {
    GetActivityListSC& known = session.player.Get<GetActivityListSC>();
    if (Activity* barter = FindRow(known.activityList, &Activity::activityType, int(E_BARTER))) {
        *barter = MakeBarter();  // with the present prices
        for (const Shop::Ware& ware : GetShop(BARTER_SHOP).wares) NoteShownPrice(session, ware);
    }
    GetActivityListSC list = known;
    known.orderList.clear();  // offers open by themselves only once, after the login
    for (const ActivityState& state : session.player.Get<GetActivityStateSC>().activityState)
        if (!state.isOpen)
            std::erase_if(list.activityList, [&](const Activity& one) { return one.activityId == state.activityId; });
    session.Push(list);
}

UsualActivity::UsualActivity(const Activity& activity) { FeatureActivities().push_back(activity); }
OnActivity::OnActivity(void (*advance)(Session&, const Activity&, ActivityState&)) {
    AdvanceCallbacks().push_back(advance);
}

SERVER_HANDLERS(activity) {
    router.OnNewDay(&BeginDay);
    router.OnNewWeek(&BeginWeek);
    router.PushOnChange<GetActivityStateSC>(&States);
    router.On<GetLoginAwardCS>(&SignIn);
    router.On<GetActivityStateCS>([](Session& session) { session.Reply(States(session)); });
    router.On(&TakeAward);
    router.On(&ExchangePoints);
}
