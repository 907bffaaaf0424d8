// Base of the tips that slide into the main screen one after another. The panels of other features stay away until
// there are none left.
#pragma once
#include "Engine.h"
#include "KitTween.h"

class XwTipsBase : public Component {
public:
    bool IsDisPlay() const { return m_isShow; }
    bool IsWaiting() const { return m_isWaiting; }  // or on the screen
    static inline int m_showCount = 0;              // kinds of tips that are waiting or on the screen

protected:
    void Disabled() override;
    void Wait();  // something is to be shown
    void Slide(bool in);
    void Done();  // nothing is left

private:
    bool m_isShow = false, m_isWaiting = false;
    Ref<KitTweenPosition> m_posTween;  // from the shown state to the hidden one
    XW_TEMPLATE(XwTipsBase, Component, m_posTween)
};
