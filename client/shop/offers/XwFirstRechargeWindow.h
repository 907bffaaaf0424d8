// The gifts for a player's first purchases, with a page for each gift and its creature. Those that can be collected
// come first.
#pragma once
#include <vector>

#include "XwUIWindow.h"
#include "creature.h"

class KitToggle;
class XwComePetShow;
class XwGift;

class XwFirstRechargeWindow : public XwUIWindow {
public:
    static void Create();  // no-op if there is no such offer now
    static void Close();
    static bool IsOpen();

protected:
    void Created() override;

private:
    void OnTab();
    void Show(int page);
    void OnNewCreatures(const GetCardsSC& reply);
    void OnCloseUIBtn();

    std::vector<int> m_steps;  // for each page, the index into the server's lists
    int m_page = -1;
    Refs<KitToggle> m_tabs;
    Ref<XwGift> m_gift;
    Ref<XwComePetShow> m_pet;
    XW_TEMPLATE(XwFirstRechargeWindow, XwUIWindow, m_tabs, m_gift, m_pet, OnTab, OnCloseUIBtn)
};
