// The window that sells gold, action points or stamina for dew. It shows the price, the amount, and how many purchases
// are left today. It doesn't open in store-review mode.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitSprite;

class XwBuyGoldWindow : public Component {
public:
    static void Create() { _Create(); }
    static void _Create();  // gold
    // Action points or stamina. `confirm` has to send the purchase. The first overload requests the offer from the
    // server.
    static void ShowQueryWindow(Callback<> confirm);
    static void ShowQueryWindow(int price, int amount, int timesLeft, Callback<> confirm, Callback<> cancel,
                                bool isTired);

protected:
    void Created() override;

private:
    enum What : int { GOLD, POWER, TIRED };
    static Ref<XwBuyGoldWindow> Open(What what);
    void Show(int price, int amount, int timesLeft);
    void ShowGold();
    void OnPower(const GetBugPowerInfoSC& offer);
    void OnTired(const BugFatigueSC& bought);
    void OnBuy();
    void CloseWindow();
    void SoldOut();

    What m_what = GOLD;
    int m_price = 0, m_timesLeft = 0;
    Callback<> m_confirmCallback;
    Ref<Object> m_title;
    Ref<KitLabel> crystalLabel, getLabel, BuyTimesLabel, m_use;
    Ref<KitSprite> m_icon;
    XW_TEMPLATE(XwBuyGoldWindow, Component, m_title, crystalLabel, getLabel, BuyTimesLabel, m_use, m_icon, OnBuy,
                CloseWindow)
};
