// The guild's shop, a page of the guild window. Members pay with merit. The goods change every few hours, or at once
// for dew.
#pragma once
#include "Component.h"
#include "guild_shop.h"

class KitLabel;
class XwCountdown;
class XwShopShelf;

class UnionShoppingWindow : public Component {
public:
    static void Create();  // opens the guild window on this page

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void Request();
    void ReceiveItem(const AllianceShopSC& list);
    void ConfirmBuyListen(const ShopItem& goods, int amount);
    void OnBought();
    void RefreshListen();

    int m_refreshed = 0;  // refreshes paid for today
    Ref<XwShopShelf> m_shelf;
    Ref<KitLabel> m_refreshTimesLabel;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(UnionShoppingWindow, Component, m_shelf, m_refreshTimesLabel, m_time, RefreshListen)
};
