// Who has run away from a fight of four waits for a while: how long.
#pragma once
#include "Component.h"

class XwCountdown;

class XwUIRoyalTips : public Component {
public:
    static void F_Create(int seconds);

private:
    void CloseWindow();
    Ref<XwCountdown> m_Content;
    XW_TEMPLATE(XwUIRoyalTips, Component, m_Content, CloseWindow)
};
