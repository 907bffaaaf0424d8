#include "XwUIGetBadgeAnimationPanel.h"

#include "WindowKit.h"
#include "XwTaskBadgeDataMgr.h"

XW_COMPONENT(XwUIGetBadgeAnimationPanel)

void XwUIGetBadgeAnimationPanel::Create() {
    if (!m_self && XwTaskBadgeDataMgr::HaveBadgeToShow()) Make("Badge/XwTaskBadge_UI_Root");
}

void XwUIGetBadgeAnimationPanel::Created() {
    m_self = this;
    const XwBadgeInfo& badge = *XwTaskBadgeDataMgr::GetBadgeToShow()->m_BadgeInfo;
    m_BadgeIcon->SetSpriteName("Badge_" + std::to_string(badge.m_badgeResource));
    m_BadgeName->SetText(badge.m_badgeName);
}

void XwUIGetBadgeAnimationPanel::OnClickCloseBg() {
    XwTaskBadgeDataMgr::BadgeIsShown();
    Destroy(GetObject());
}
