// The window of an event with stages. All players reach them together; each stage has up to three rewards.
#pragma once
#include "XwUIWindow.h"
#include "stage_activity.h"

class KitGrid;
class KitLabel;
class XwCountdown;
class XwStageBar;

class StageRankItem : public Component {
public:
    void Show(const StageRankItemInfo& player);

private:
    Ref<KitLabel> LbRank, LbName, LbOutput;
    XW_TEMPLATE(StageRankItem, Component, LbRank, LbName, LbOutput)
};

class StageActivityWin : public XwUIWindow {
public:
    static void CreateWindow();

protected:
    void Created() override;

private:
    void OnEvent(const StageActivityInfoSC& event);
    void OnClaimed(const GetStageRewardSC& reply);
    void ShowStages();
    void ShowRewards(int stage);
    void CloseBtnClick();

    StageActivityInfoSC m_data;
    Ref<XwStageBar> m_stages;
    Ref<KitGrid> RewardGrid, RankGrid;
    Ref<Object> RankPanel, Root;
    Ref<StageRankItem> OweItem;
    Ref<KitLabel> LbDesc;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(StageActivityWin, XwUIWindow, m_stages, RewardGrid, RankGrid, RankPanel, Root, OweItem, LbDesc, m_time,
                CloseBtnClick)
};
