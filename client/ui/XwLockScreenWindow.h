// Blocks all input for some seconds of game time. A later lock replaces the deadline. Who taps just before it ends is
// heard when it does, and so is who still presses: he has seen what he wants already. A deaf one hears nobody: for a
// show, which ends with something new, and where a second touch isn't meant.
#pragma once
#include "Component.h"

class XwLockScreenWindow : public Component {
public:
    static void Create(float lockTime);
    static void CreateDeaf(float lockTime);
    static void Hide();

protected:
    void Created() override;
    void OnTap();

private:
    void UnactiveWindow();
    static inline Ref<XwLockScreenWindow> m_self;
    Vec2 m_tappedAt;
    float m_tapped = -1;  // real seconds
    bool m_isPressed = false, m_isDeaf = false;
    XW_TEMPLATE(XwLockScreenWindow, Component, OnTap)
};
