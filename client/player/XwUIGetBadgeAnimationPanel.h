// A badge that has just been earned comes out of the light.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwUIGetBadgeAnimationPanel : public Component {
public:
    static void Create();  // nothing when there is none

protected:
    void Created() override;

private:
    void OnClickCloseBg();
    static inline Ref<XwUIGetBadgeAnimationPanel> m_self;
    Ref<KitSprite> m_BadgeIcon;
    Ref<KitLabel> m_BadgeName;
    XW_TEMPLATE(XwUIGetBadgeAnimationPanel, Component, m_BadgeIcon, m_BadgeName, OnClickCloseBg)
};
