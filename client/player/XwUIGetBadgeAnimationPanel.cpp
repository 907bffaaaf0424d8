#include "XwUIGetBadgeAnimationPanel.h"

#include "WindowKit.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwUnasked.h"

XW_COMPONENT(XwUIGetBadgeAnimationPanel)

void XwUIGetBadgeAnimationPanel::Create() {
    if (!m_self && XwTaskBadgeDataMgr::HaveBadgeToShow()) Make("Badge/XwTaskBadge_UI_Root");
}

void XwUIGetBadgeAnimationPanel::Created() {
    m_self = this;
    const XwBadgeInfo& badge = *XwTaskBadgeDataMgr::GetBadgeToShow()->m_BadgeInfo;
    m_BadgeIcon->SetSpriteName("Badge_" + std::to_string(badge.m_badgeResource));
    m_BadgeName->SetText(badge.m_badgeName);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &XwUIGetBadgeAnimationPanel::Postpone);
}

// The captain of the player's team has begun a fight.
void XwUIGetBadgeAnimationPanel::Postpone() {
    Destroy(GetObject());
    XwUnasked::Open(XwUnasked::BADGE, &XwUIGetBadgeAnimationPanel::Create);
}

void XwUIGetBadgeAnimationPanel::OnClickCloseBg() {
    XwTaskBadgeDataMgr::BadgeIsShown();
    Destroy(GetObject());
}
