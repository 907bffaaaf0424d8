// The window of item shops, with a tab for each. Other features open it at the tab of their own shop:
//
//     XwRiskerShopWindow::CreateArenaShop();
#pragma once
#include "XwUIWindow.h"
#include "item_shops.h"

class KitGrid;
class KitLabel;
class KitToggle;
class XwCountdown;
class XwShopShelf;

class XwRiskerShopWindow : public XwUIWindow {
public:
    enum Page : int { RISKER, ARENA, WILD, VIP, REAL_PVP, CONTRIBUTION, SAFARI, PAGES };
    static void Create() { Open(RISKER); }
    static void CreateArenaShop() { Open(ARENA); }
    static void CreateLmShop() { Open(WILD); }
    static void CreateVipShop() { Open(VIP); }
    static void CreateRealPvpShop() { Open(REAL_PVP); }
    static void CreateGxShopShop() { Open(CONTRIBUTION); }
    static void CreateHomelandShop() { Open(CONTRIBUTION); }
    static void CreateSafariShopShop() { Open(SAFARI); }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    static void Open(Page page);
    void ShowPage(int page);
    void OnVipLevel();
    void ShowVipTab();
    template <int PAGE, class List>
    void OnList(const List& reply);
    void ShowGoods(const rec::List<ShopItem>& goods, int refreshed, int seconds);
    void OnTimeOver();
    void AskList();
    void OnBought();
    void Buy(const ShopItem& goods, int amount);
    void OnTab();
    void OnRefresh();

    int m_page = -1;  // -1 before the first ShowPage()
    int m_vipLv = 0;
    int m_refreshed = 0;  // times that the player has paid for new goods today
    Refs<KitToggle> m_tabs;
    Ref<XwShopShelf> m_shelf;
    Ref<Object> m_refresh;
    Ref<KitLabel> m_refreshTimes;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwRiskerShopWindow, XwUIWindow, m_tabs, m_shelf, m_refresh, m_refreshTimes, m_time, OnTab, OnRefresh)
};
