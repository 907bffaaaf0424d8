#include "StageActivityWin.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwGift.h"
#include "XwStageBar.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(StageActivityWin)
XW_COMPONENT(StageRankItem)

static enBtnState StateOf(const StageItemInfo& reward) {
    enum { TAKEN, READY };
    return reward.isCanGet == READY   ? enBtnState::CanGet
           : reward.isCanGet == TAKEN ? enBtnState::HaveGet
                                      : enBtnState::DontGet;
}

void StageRankItem::Show(const StageRankItemInfo& player) {
    LbRank->SetText(player.rank > 0 ? std::to_string(player.rank) : "-");
    LbName->SetText(player.name);
    LbOutput->SetText(std::to_string(player.outPut));
}

void StageActivityWin::CreateWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_STAGE_ACTIVITY_WIN, Make("Windows/StageActivityWindow"));
}

void StageActivityWin::Created() {
    OnReply(&StageActivityWin::OnEvent);
    OnReply(&StageActivityWin::OnClaimed);
    m_stages->onChoose = [this](int stage) { ShowRewards(stage); };
    constexpr auto ask = [] { HttpMgr::HttpCmdWaitingRequest(StageActivityInfoCS{}); };
    OnNextDay(ask);  // a new week may have begun
    ask();
}

void StageActivityWin::OnEvent(const StageActivityInfoSC& event) {
    m_data = event;
    m_time->SetLeft(event.leftTime);
    LbDesc->SetText(event.activityDesc);
    SetActive(RankPanel, event.isRank);
    Root->SetLocalPosition({event.isRank ? 0.0f : 180.0f, 0});
    if (event.isRank) {
        RankGrid->Fill<StageRankItem>("Shop/StageRank", event.rankItems,
                                      [](StageRankItem& row, const StageRankItemInfo& player) { row.Show(player); });
        if (event.oweRank) OweItem->Show(*event.oweRank);
    }
    ShowStages();
}

void StageActivityWin::ShowStages() {
    std::vector<XwStageBar::Stage> stages;
    for (const StageAcItemInfo& stage : m_data.activitys) {
        const auto count = [&](enBtnState state) { return std::ranges::count(stage.staItems, state, StateOf); };
        const bool allTaken = count(enBtnState::HaveGet) == std::ssize(stage.staItems);
        stages.push_back({stage.targetNum, count(enBtnState::CanGet) ? enBtnState::CanGet
                                           : allTaken                ? enBtnState::HaveGet
                                                                     : enBtnState::DontGet});
    }
    m_stages->Show(m_data.curPro, m_data.totalNum, stages);
}

void StageActivityWin::ShowRewards(int stage) {
    RewardGrid->Fill<XwGift>(
        "Shop/GiftCard", m_data.activitys[size_t(stage)].staItems, [&](XwGift& card, const StageItemInfo& reward) {
            const enBtnState state = StateOf(reward);
            card.Show({.title = Text("STAGE_REWARD_TYPE" + std::to_string(reward.type)),
                       .items = reward.rewards,
                       .state = state,
                       .button = state == enBtnState::DontGet ? Text("NO_REACH") : "",
                       .onClick = Callback<>(this, [stage, type = int(reward.type)] {
                           HttpMgr::HttpCmdWaitingRequest(GetStageRewardCS{.index = stage, .type = type});
                       })});
        });
}

void StageActivityWin::OnClaimed(const GetStageRewardSC& reply) {
    if (!reply.updateInfo || m_stages->GetChosen() < 0) return;
    auto& rewards = m_data.activitys[size_t(m_stages->GetChosen())].staItems;
    const auto changed = std::ranges::find(rewards, reply.updateInfo->type, &StageItemInfo::type);
    if (changed != rewards.end()) *changed = *reply.updateInfo;
    ShowStages();
}

void StageActivityWin::CloseBtnClick() {
    Close();
    HttpMgr::HttpCmdWaitingRequest(StageActivityRedPointCS{});  // updates the red dot on the main screen
}

UI_ROUTE(OPENUI_STAGES) { StageActivityWin::CreateWindow(); }
