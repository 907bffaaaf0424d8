// Blocks all input for some seconds of game time. A later lock replaces the deadline.
#pragma once
#include "Component.h"

class XwLockScreenWindow : public Component {
public:
    static void Create(float lockTime);
    static void Hide();

protected:
    void Created() override;

private:
    void UnactiveWindow();
    static inline Ref<XwLockScreenWindow> m_self;
    XW_TEMPLATE(XwLockScreenWindow, Component)
};
