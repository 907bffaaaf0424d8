// The window of the event in XwFlickerBtn.h. It has a tab for each total amount that players can reach by purchases.
#pragma once
#include "XwUIWindow.h"
#include "creature.h"

class KitGrid;
class KitTexture;
class XwCountdown;
class XwGift;

class XwFlickerTypeBtn : public Component {
public:
    int m_step = 0;
    XW_TEMPLATE(XwFlickerTypeBtn, Component)
};

class XwFlickerWin : public XwUIWindow {
public:
    static bool Create();  // false if there is no such event now

protected:
    void Created() override;

private:
    void OnTab(Object& tab);
    void Show(int step);
    void ShowAgain();
    void OnClaimed();
    void OnNewCreatures(const GetCardsSC& reply);
    void ShowBanner();

    int m_step = 0;
    Ref<KitGrid> m_tabs;
    Ref<XwGift> m_gift;
    Ref<KitTexture> m_banner;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwFlickerWin, XwUIWindow, m_tabs, m_gift, m_banner, m_time, OnTab)
};
