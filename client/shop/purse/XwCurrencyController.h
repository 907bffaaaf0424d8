// The purses above the windows: gold, diamonds, and two more that follow the window below: action points and ore, or
// what a shop takes. The events from CST_SHOW_HONOR_CURRENCY on switch them. Here action points come back by
// themselves.
#pragma once
#include "Component.h"
#include "XwSingleton.h"

class KitLabel;
class XwPurse;

class XwCurrencyController : public Component {
public:
    static inline Ref<XwCurrencyController> m_self;  // none outside the world
    static Ref<XwCurrencyController> GetInstance() { return m_self; }
    static bool IsApFull();  // no more come back by themselves
    void ShowBuyApWindow();  // more action points; the player is told when he has had enough

protected:
    void Created() override;

private:
    // What the server said of action points. A login forgets it.
    struct ActionPowerCntx : XwSingleton<ActionPowerCntx> {
        double next = 0;  // real time of the next point
        int most = 0, price = 0, amount = 0, timesLeft = 0;
    };
    void ListenToWindows();
    void HidePanel(bool hide);
    void OnActionPower(const GetActionPowerSC& reply);
    void OnOffer(const GetBugPowerInfoSC& offer);
    void OnApBought(const BugPowerSC& bought);
    void OnCurrency(int itemId);
    void ShowAp();
    Routine ApCountDownProc();
    void BuyApReq();
    void OnClickBuyGoldBtn();
    void OnClickBuyDiamondBtn();
    void OnClickMain();
    void OnClickSecond();

    bool m_isApCountDown = false;
    Ref<XwPurse> m_gold, m_crystal, m_main, m_second;
    Ref<KitLabel> m_apCountDownLabel;
    Ref<Object> m_purses;
    XW_TEMPLATE(XwCurrencyController, Component, m_gold, m_crystal, m_main, m_second, m_apCountDownLabel, m_purses,
                OnClickBuyGoldBtn, OnClickBuyDiamondBtn, OnClickMain, OnClickSecond)
};
