// Shows how long the player has to wait after running away from a royal match.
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
