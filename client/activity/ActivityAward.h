// One reward of an activity: what the player can do about it now. The kinds of activities count differently: some
// rewards are taken once, some several times, some are bought with things or points.
#pragma once
#include "ActivityType.h"
#include "activities.h"

struct ActivityAward {
    enum Offer : int {
        TAKE,
        EXCHANGE,  // asks before
        TAKEN,
        NO_TIMES,     // exchanged as often as allowed
        TOO_FEW,      // points
        NOT_YET,      // or not any more
        NOT_BOUGHT,   // of a fund
        MISSED,       // until tomorrow
        MONTH_CARDS,  // those who have one may take it
        ONLY_SHOWN,
    };
    Offer offer = NOT_YET;
    int left = 0, most = 0;  // times; most 0: not counted
    const char* refusal = "ACTIVITY_NOT_YET";

    ActivityAward(const Activity& activity, const ActivityState& state, int index);
    bool IsOpen() const { return offer == TAKE || offer == EXCHANGE; }

    static int GetPageStyle(int kind);  // 1 leads elsewhere, 2 one reward, 3 a list of them
    static bool IsPoints(int kind) {
        return kind == ActivityType::E_RECHARGE_SCORE_EXCHANGE || kind == ActivityType::E_SCORE_EXCHANGE_2;
    }
    static bool IsFund(int kind) { return kind == ActivityType::E_FUND || kind == ActivityType::E_FUND_2; }
    struct Step {
        int index, before;  // of its reward; what the step before it asks for
    };
    static std::vector<Step> GetSteps(const Activity& activity, const ActivityState& state);  // free ones first
    static std::string TellTimes(const Activity& activity);  // its days, and the times of a day when there are any
    static std::string TellPrice(const Activity& fund);      // on the button that buys it
    static bool Waits(const Activity& activity, const ActivityState& state);      // for the player to take it
    static void Ask(const Activity& activity, int index);                         // the server for it
    static void Take(const Activity& activity, ActivityState& state, int index);  // the server has given it
};
