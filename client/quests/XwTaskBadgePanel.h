// The player's badges: a page of the task window and of the player's own window.
#pragma once
#include "XwTaskBadgeDataMgr.h"
#include "XwTaskWindow.h"

class KitTexture;
class KitToggle;

class XwTaskBadgePanel : public XwTaskPanelBase {
public:
    void Show() override;

protected:
    void Created() override;

private:
    void OnBadges();
    void ShowBadges(int type);
    void UpdateWearDabge();
    void OnClcikSumBtn();

    int m_PresentType = 0, m_power = 0;  // m_power: the team's, when it was last shown
    Ref<KitGrid> m_BadgeBtnGrid;
    Ref<Object> m_NoWearBadge, m_WearBadgeObj;
    Ref<KitTexture> m_RoleTex;
    Ref<KitSprite> m_HeadTitleIcon, m_BottomBadgeIcon, m_BottomPerpetuaIcon;
    Ref<KitLabel> m_BottomBadgeName, m_BottomPerpetuaDec, m_GatherLabel;
    XW_TEMPLATE(XwTaskBadgePanel, XwTaskPanelBase, m_BadgeBtnGrid, m_NoWearBadge, m_WearBadgeObj, m_RoleTex,
                m_HeadTitleIcon, m_BottomBadgeIcon, m_BottomPerpetuaIcon, m_BottomBadgeName, m_BottomPerpetuaDec,
                m_GatherLabel, ShowBadges, OnClcikSumBtn)
};

// The row of a badge, with its condition and bonuses.
class XwTaskBadgeItem : public Component {
public:
    void SetBadgeItemInfo(const XwTaskBadgeItemInfo& badge);

private:
    void OnClickWear();

    int m_badgeId = 0;
    Ref<KitSprite> m_BadgeIcon, m_PerpetualIcon, m_WearIcon, m_WearObj;
    Ref<KitLabel> m_BadgeName, m_ConditionLabel, m_GymsSkillDec, PerpetualDec, m_WearDec;
    XW_TEMPLATE(XwTaskBadgeItem, Component, m_BadgeIcon, m_PerpetualIcon, m_WearIcon, m_WearObj, m_BadgeName,
                m_ConditionLabel, m_GymsSkillDec, PerpetualDec, m_WearDec, OnClickWear)
};
