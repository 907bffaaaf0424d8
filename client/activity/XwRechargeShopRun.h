// The rebate wheel: each purchase of dew gives a turn, which returns part of the amount.
#pragma once
#include "XwUIWindow.h"
#include "prize_wheels.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitToggle;
class XwCountdown;
class XwLampRing;

// An amount that the player has bought, with the remaining turns for it.
class XwRechargeShopItem : public Component {
public:
    void Show(const RebatingRotaryItem& item);
    RebatingRotaryItem m_info;
    Ref<KitToggle> m_toggle;

private:
    Ref<KitLabel> m_label;
    XW_TEMPLATE(XwRechargeShopItem, Component, m_toggle, m_label)
};

class XwRechargeShopRun : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;

private:
    void SetRechargeItem();
    void SetWlanUI(const rec::List<RatioInfo>& ratios, bool inOrder);
    void OnTurned(const TurnRebatingRotaryTableSC& reply);
    void AskReward();
    void Select(XwRechargeShopItem& row);
    void OnClickRow(Object& row);
    void OnClickGo();
    void OnClickRecharge();

    RebatingRotaryItem m_rechargeInfo;  // the selected amount
    Refs<KitSprite> m_sectors;
    Refs<KitLabel> m_bonus;
    Ref<XwLampRing> m_lamps;
    Ref<XwCountdown> m_time;
    Ref<KitGrid> m_rows;
    Ref<KitLabel> m_explain;
    Ref<Object> m_nullState;
    XW_TEMPLATE(XwRechargeShopRun, XwUIWindow, m_sectors, m_bonus, m_lamps, m_time, m_rows, m_explain, m_nullState,
                OnClickRow, OnClickGo, OnClickRecharge)
};
