#include "XwActivityLoopChargingPanel.h"

#include <numeric>

#include "ActivityAward.h"
#include "Engine.h"
#include "WindowKit.h"
#include "XwGift.h"
#include "XwLocalActivityDataMgr.h"

XW_COMPONENT(XwActivityLoopChargingPanel)

static XwLocalActivityDataMgr& Data() { return *XwLocalActivityDataMgr::Instance; }

Ref<XwActivityLoopChargingPanel> XwActivityLoopChargingPanel::Create() {
    const Ref<Object> window = XwUISystem::Instance->GetUI("XwActivityIng");
    const Ref<Object> page = window ? window->FindDeep("ActivityShow") : nullptr;
    const Ref<Object> made = page ? Make("Shop/LoopChargingPanel", page) : nullptr;
    return made ? made->Get<XwActivityLoopChargingPanel>() : nullptr;
}

void XwActivityLoopChargingPanel::Created() {
    OnReply(UpdateActivityStateSC::MESSAGE, &XwActivityLoopChargingPanel::Refresh);
    Refresh();
}

void XwActivityLoopChargingPanel::Refresh() {
    const auto activity = m_activityId ? Data().GetActivity(m_activityId)
                                       : Data().GetActivityInfo(XwLocalActivityDataMgr::E_LOOP_CHARGING, 0);
    const auto state = activity ? Data().GetActivityState(activity->activityId) : nullptr;
    if (state) Show(*activity, *state);
}

void XwActivityLoopChargingPanel::Show(const Activity& activity, const ActivityState& state) {
    constexpr float DIM = 0.4f;
    m_activityId = activity.activityId;
    const int rounds = activity.activitySpeArgs, round = std::clamp(int(state.ext), 1, std::max(1, rounds));
    for (int i = 0; i < int(m_ballSpriteList.size()); ++i) {
        SetActive(m_ballSpriteList[size_t(i)], i < rounds);
        m_ballSpriteList[size_t(i)]->SetAlpha(i < round - 1 ? 1 : DIM);
    }
    const auto& needs = activity.rewardRequire;
    const int wholeRound = std::accumulate(needs.begin(), needs.end(), 0);
    m_dates->SetText(activity.activityDateDescription);
    m_redeayChongLabel->SetText(Text("REDAY_CONT_SHUIJING", state.progress));
    m_rows->Fill<XwGift>("Shop/GiftRow", activity.rewardDrops, [&](XwGift& row, const DropItems& drop, int i) {
        const int need = size_t(i) < needs.size() ? needs[size_t(i)] : 0, target = need + wholeRound * (round - 1);
        const int times = size_t(i) < state.awardState.size() ? state.awardState[size_t(i)] : 0;
        const bool isReached = state.progress >= target;
        const std::string done = Format(isReached ? "{0}/{1}" : "[E0503E]{0}[-]/{1}", state.progress, target);
        row.Show({.title = Text("CRYSTAL_REWARD_TITLE", need),
                  .note = times > 0 ? done + "  " + Text("LEFT_TIMES", times) : done,
                  .items = drop.rewardItems,
                  .state = times > 0   ? enBtnState::CanGet
                           : isReached ? enBtnState::HaveGet
                                       : enBtnState::DontGet,
                  .onClick = Callback<>(this, [id = m_activityId, i] {
                      if (const auto now = Data().GetActivity(id)) ActivityAward::Ask(*now, i);
                  })});
    });
}
