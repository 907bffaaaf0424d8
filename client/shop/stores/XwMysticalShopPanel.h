// The travelling shop, which stays for some hours. On the long stairs, the window belongs to the merchant there, who
// always stays.
#pragma once
#include "XwUIWindow.h"
#include "item_shops.h"

class KitLabel;
class XwCountdown;
class XwShopShelf;

class XwMysticalShopPanel : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;

private:
    void OnGone();
    void OnBlack(const BlackShopSC& reply);
    void OnChampion(const ChampionShopSC& reply);
    void Buy(const ShopItem& goods, int amount);
    void OnBought();

    bool isChampionBlack = false;
    Ref<XwShopShelf> m_shelf;
    Ref<KitLabel> m_tip;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwMysticalShopPanel, XwUIWindow, m_shelf, m_tip, m_time)
};
