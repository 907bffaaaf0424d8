// Base of the tips panels of the main screen.
#pragma once
#include "Component.h"

class XwTipsBase : public Component {
public:
    virtual bool IsDisPlay() { return m_isShow; }
    virtual void Show() {}

    bool m_isShow = false;
    static inline int m_showCount = 0;  // queued or on screen; panels of other features wait for 0

    XW_TEMPLATE(XwTipsBase, Component, m_isShow)
};
