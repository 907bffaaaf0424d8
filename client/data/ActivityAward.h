// What the player can do with one reward of an activity at the moment. That depends on the activity's type: some
// rewards can be claimed once, some several times, and some are exchanged for items or points.
#pragma once
#include "ActivityType.h"
#include "activity.h"

struct ActivityAward {
    enum Offer : int {
        TAKE,
        EXCHANGE,    // for items or points; needs confirmation
        TAKEN,       // already claimed
        NO_TIMES,    // exchanged as often as allowed
        TOO_FEW,     // not enough points
        NOT_YET,     // condition not met, or outside the hours of a meal
        NOT_BOUGHT,  // the fund that it belongs to
        MISSED,      // today's meal
        NEEDS_MONTH_CARD,
        ONLY_SHOWN,  // has no button
    };
    Offer offer = NOT_YET;
    int left = 0, most = 0;                    // claims left and allowed; most is 0 if no limit is shown
    const char* refusal = "ACTIVITY_NOT_YET";  // text key, for a tap on a reward that can't be claimed

    ActivityAward(const Activity& activity, const ActivityState& state, int index);
    bool IsOpen() const { return offer == TAKE || offer == EXCHANGE; }

    enum PageStyle { LINK = 1, SINGLE, LIST };  // a link to another window; one reward, or the meals; a list of rewards
    static PageStyle GetPageStyle(int kind);
    static bool IsPoints(int kind) {
        return kind == ActivityType::E_RECHARGE_SCORE_EXCHANGE || kind == ActivityType::E_SCORE_EXCHANGE_2;
    }
    static bool IsFund(int kind) { return kind == ActivityType::E_FUND || kind == ActivityType::E_FUND_2; }
    struct Step {
        int index, before;  // index of the reward; requirement of the previous one, 0 for the first
    };
    static std::vector<Step> GetSteps(const Activity& activity, const ActivityState& state);  // claimable ones first
    static std::string GetTimesText(const Activity& activity);  // dates, and hours if there are any
    static std::string GetPriceText(const Activity& fund);      // label of the button that buys it
    // Whether something can be claimed now.
    static bool CanClaimAny(const Activity& activity, const ActivityState& state);
    static void Ask(const Activity& activity, int index);  // requests the reward
    // Records it as claimed in `state`.
    static void MarkAsTaken(const Activity& activity, ActivityState& state, int index);
};
