// The window of activities that reward VIPs for purchases. It has a tab for each activity, sorted by the VIP level that
// unlocks it.
#pragma once
#include "Component.h"
#include "activity.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;
class KitToggle;
class XwActivityLoopChargingPanel;
class XwPages;

class UIActivityBtn : public Component {
public:
    void Show(const Activity& activity);

    int m_activityId = 0;
    Ref<KitToggle> m_toggle;

private:
    Ref<KitLabel> m_Name, m_LockLabel;
    Ref<KitSprite> m_Icon;
    Ref<Object> m_LockObj, m_redPoint;
    XW_TEMPLATE(UIActivityBtn, Component, m_toggle, m_Name, m_LockLabel, m_Icon, m_LockObj, m_redPoint)
};

class XwUIVIPActivityPopup : public Component {
public:
    static void F_Create(int activityId = 0);                 // opens at this activity; 0: at the first one
    static bool IsLocked(const Activity& activity);           // whether the player's VIP level is too low
    static bool RedPointShowState(const Activity& activity);  // whether the player can collect something there

protected:
    void Created() override;

private:
    void ShowTabs();
    void ShowActivity();
    void ShowIfLocked() const;
    void ShowRewards(const Activity& activity, const ActivityState& state);
    void ShowBags(const Activity& activity, const ActivityState& state);
    void OnTab(Object& tab);
    void GoToMall();
    void CloseWindow();

    int m_shown = 0;  // activity id
    Ref<KitGrid> m_BtnGrid, m_ItemGrid;
    Ref<XwPages> m_bags;
    Ref<XwActivityLoopChargingPanel> m_rounds;
    Ref<Object> m_rewards, m_gifts;
    Ref<KitTexture> m_AD;
    Ref<KitLabel> m_ActivityTime, m_HaveTotal;
    XW_TEMPLATE(XwUIVIPActivityPopup, Component, m_BtnGrid, m_ItemGrid, m_bags, m_rounds, m_rewards, m_gifts, m_AD,
                m_ActivityTime, m_HaveTotal, OnTab, GoToMall, CloseWindow)
};
