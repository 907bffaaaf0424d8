// The window of the group purchase. The more players buy the same bag, the more gifts all buyers get.
#pragma once
#include "Component.h"
#include "group_purchase.h"

class KitLabel;
class XwCountdown;
class XwGift;
class XwStageBar;

class XwGroupBuyWindow : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void Ask();
    void OnOffer(const ServerGiftInfoSC& offer);
    void ShowBag();
    void ShowStage(int stage);
    void Buy();
    void OnRule();
    void CloseWindow();

    ServerGiftInfoSC m_data;
    Ref<XwStageBar> m_stages;
    Ref<XwGift> m_bag, m_reward;
    Ref<KitLabel> m_people;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwGroupBuyWindow, Component, m_stages, m_bag, m_reward, m_people, m_time, OnRule, CloseWindow)
};
