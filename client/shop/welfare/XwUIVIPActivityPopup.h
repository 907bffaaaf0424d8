// What regular guests get for buying more: a tab for each of their activities, in the order in which guests come to
// them.
#pragma once
#include "Component.h"
#include "activities.h"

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
    static void F_Create(int activityId = 0);                 // on its page, else on the first one
    static bool IsLocked(const Activity& activity);           // for guests of a higher level
    static bool RedPointShowState(const Activity& activity);  // the player can claim something there

protected:
    void Created() override;

private:
    void ShowTabs();
    void ShowActivity();
    void TellLocked() const;
    void ShowRewards(const Activity& activity, const ActivityState& state);
    void ShowBags(const Activity& activity, const ActivityState& state);
    void OnTab(Object& tab);
    void GoToMall();
    void CloseWindow();

    int m_shown = 0;  // activity
    Ref<KitGrid> m_BtnGrid, m_ItemGrid;
    Ref<XwPages> m_bags;
    Ref<XwActivityLoopChargingPanel> m_rounds;
    Ref<Object> m_rewards, m_gifts;
    Ref<KitTexture> m_AD;
    Ref<KitLabel> m_ActivityTime, m_HaveTotal;
    XW_TEMPLATE(XwUIVIPActivityPopup, Component, m_BtnGrid, m_ItemGrid, m_bags, m_rounds, m_rewards, m_gifts, m_AD,
                m_ActivityTime, m_HaveTotal, OnTab, GoToMall, CloseWindow)
};

// Lights the button that opens it.
class XwVIPBtnRedPoint : public Component {
protected:
    void Created() override;
    void Enabled() override { CheckResPoint(); }

private:
    void CheckResPoint();
    XW_TEMPLATE(XwVIPBtnRedPoint, Component)
};
