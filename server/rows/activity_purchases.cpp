// Activities that count what was paid for.
#include <numeric>

#include "Activities.h"
#include "Till.h"

namespace {

enum Kind { SINGLE = 12, LOOP = 33 };
constexpr int BELL = 100200003, SUMMONS = 100210009, ROUNDS = 3;

Activity Make(int id, int kind, const char* name, const char* intro) {
    return {.activityId = id,
            .activityType = kind,
            .activityOrder = id,
            .activityName = name,
            .activityIcon = "offer_fair",
            .activityDateDescription = "一直都在",
            .timeInDay_1 = "0.0",
            .timeInDay_2 = "0.0",
            .timeInDay_3 = "0.0",
            .activityIntro = intro};
}
Activity MakeSingle() {
    Activity single = Make(131, SINGLE, "一口价", "一次付多少，回多少礼。每样三回。");
    for (const auto& [price, count] : {std::pair(600, 2), {3000, 10}, {9800, 30}}) {
        single.rewardRequire.push_back(price);
        single.requireText.push_back(std::to_string(price));
        single.rewardDrops.push_back({.rewardItems = {{.itemId = BELL, .itemCount = count}}});
    }
    return single;
}
Activity MakeLoop() {
    Activity loop = Make(132, LOOP, "走一圈", "付满一圈，再从头走。一共三圈。");
    loop.activitySpeArgs = ROUNDS;
    for (const auto& [dew, count] : {std::pair(60, 1), {300, 3}, {640, 5}}) {
        loop.rewardRequire.push_back(dew);
        loop.rewardDrops.push_back({.rewardItems = {{.itemId = SUMMONS, .itemCount = count}}});
    }
    return loop;
}
const UsualActivity s_single(MakeSingle()), s_loop(MakeLoop());

// How often so much has reached a step of the rounds.
int CountRounds(const Activity& loop, size_t step, int progress) {
    const int whole = std::accumulate(loop.rewardRequire.begin(), loop.rewardRequire.end(), 0);
    return std::clamp((progress - loop.rewardRequire[step] + whole) / whole, 0, ROUNDS);
}

const OnPurchase s_count([](Session& session, int price) {
    constexpr int FOR_A_DIAMOND = 10;
    auto& states = session.player.Get<GetActivityStateSC>().activityState;
    const auto& list = session.player.Get<GetActivityListSC>().activityList;
    if (!std::ranges::count(list, int(LOOP), &Activity::activityType)) RenewActivities(session);  // the first one
    for (const Activity& activity : list) {
        const auto state = std::ranges::find(states, activity.activityId, &ActivityState::activityId);
        if (state == states.end() || (activity.activityType != SINGLE && activity.activityType != LOOP)) continue;
        const int before = state->progress;
        state->progress += price / FOR_A_DIAMOND;
        for (size_t i = 0; i < activity.rewardRequire.size(); ++i) {
            int32_t& waits = state->awardState.at(i);
            if (activity.activityType == LOOP)
                waits += CountRounds(activity, i, state->progress) - CountRounds(activity, i, before);
            else if (price == activity.rewardRequire[i] &&
                     waits + state->hasaAwardTimes.at(i) < state->awardTimesLimit.at(i))
                ++waits;
        }
        if (activity.activityType == LOOP)
            state->ext = 1 + CountRounds(activity, activity.rewardRequire.size() - 1, state->progress);
    }
});

}  // namespace
