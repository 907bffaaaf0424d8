// The gifts for the first purchases: a page each, with the creature that comes along. What can be claimed stands first.
#pragma once
#include <vector>

#include "XwUIWindow.h"
#include "creature.h"

class KitToggle;
class XwComePetShow;
class XwGift;

class XwFirstRechargeWindow : public XwUIWindow {
public:
    static void Create();  // where there is such an offer now
    static void Close();
    static bool IsOpen();

protected:
    void Created() override;

private:
    void OnTab();
    void Show(int page);
    void OnNewCreatures(const GetCardsSC& reply);
    void OnCloseUIBtn();

    std::vector<int> m_steps;  // places in the server's lists, a page each
    int m_page = -1;
    Refs<KitToggle> m_tabs;
    Ref<XwGift> m_gift;
    Ref<XwComePetShow> m_pet;
    XW_TEMPLATE(XwFirstRechargeWindow, XwUIWindow, m_tabs, m_gift, m_pet, OnTab, OnCloseUIBtn)
};
