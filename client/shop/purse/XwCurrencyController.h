// The currency bar above the windows: gold, dew, and two more that depend on the current window. These are action
// points and ore, or the currency of a shop; events such as CST_SHOW_HONOR_CURRENCY switch them. This class also
// restores the player's action points over time.
#pragma once
#include "Component.h"
#include "XwSingleton.h"

class KitLabel;
class XwPurse;

class XwCurrencyController : public Component {
public:
    static inline Ref<XwCurrencyController> m_self;  // null outside the world
    static Ref<XwCurrencyController> GetInstance() { return m_self; }
    static bool IsApFull();  // whether action points are at the maximum, so that no more are restored
    void ShowBuyApWindow();  // sells action points, unless the daily limit is reached

protected:
    void Created() override;

private:
    // What the server has sent about action points. A singleton, so that it is reset at the login.
    struct ActionPowerCntx : XwSingleton<ActionPowerCntx> {
        double next = 0;  // real time of the next point; 0 if unknown or at the maximum
        int limit = 0, price = 0, amount = 0, timesLeft = 0;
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
