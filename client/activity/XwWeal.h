// The welfare window: rewards for signing in every day, for reaching levels, and for month cards. Each has a tab.
#pragma once
#include "XwUIWindow.h"
#include "activity.h"
#include "privilege_gifts.h"

class KitGrid;
class KitLabel;
class KitTexture;
class KitToggle;
class XwCountdown;
class XwGift;

class XwWealTab : public Component {
public:
    int m_id = 0;  // activity id, or a negated Page of XwWeal
    Ref<KitToggle> m_toggle;
    Ref<KitLabel> m_name;
    Ref<Object> m_redPoint;
    XW_TEMPLATE(XwWealTab, Component, m_toggle, m_name, m_redPoint)
};

class XwWeal : public XwUIWindow {
public:
    static void CreatWindow();

protected:
    void Created() override;

private:
    enum Page : int { SIGN_IN, REWARDS, MONTH_CARDS, PRIVILEGE };
    void AskStates();
    void AskPrivilege();
    void SetWealBtns();
    void OnTab(Object& tab);
    void ShowPage();
    void ShowRewards(const Activity& activity);
    void SetYueCardWindow();
    void OnPrivilege(const ZqflDisposerInfoSC& privilege);
    void SetPrivilegeWindow();
    void OnPrivilegeTaken();
    void OnPrivilegeOver();
    void BuyFund();
    void SetActivityRedPoint();

    int m_shown = -SIGN_IN;
    ZqflDisposerInfoSC m_privilege;  // not on sale if activityIntro is empty
    Ref<KitGrid> m_tabs, m_rows, m_cards;
    Refs<Object> m_pages;
    Ref<Object> m_buyBtn, m_hasBuyBtn;
    Ref<KitTexture> m_comeTexture;
    Ref<KitLabel> m_wearAllTimes, m_intro, m_privilegeText;
    Ref<XwCountdown> m_actTime;
    Ref<XwGift> m_privilegeGift;
    XW_TEMPLATE(XwWeal, XwUIWindow, m_tabs, m_rows, m_cards, m_pages, m_buyBtn, m_hasBuyBtn, m_comeTexture,
                m_wearAllTimes, m_intro, m_privilegeText, m_actTime, m_privilegeGift, OnTab, BuyFund)
};
