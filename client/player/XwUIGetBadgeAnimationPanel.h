// An animation that shows a badge that the player has just earned.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwUIGetBadgeAnimationPanel : public Component {
public:
    static void Create();  // no-op if there is no new badge

protected:
    void Created() override;

private:
    void Postpone();
    void OnClickCloseBg();
    static inline Ref<XwUIGetBadgeAnimationPanel> m_self;
    Ref<KitSprite> m_BadgeIcon;
    Ref<KitLabel> m_BadgeName;
    XW_TEMPLATE(XwUIGetBadgeAnimationPanel, Component, m_BadgeIcon, m_BadgeName, OnClickCloseBg)
};
