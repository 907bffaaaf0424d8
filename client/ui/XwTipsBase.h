// Base class of the tips that slide into the main screen one after another. Panels of other features stay hidden until
// no tips are left.
#pragma once
#include "Engine.h"
#include "KitTween.h"

class XwTipsBase : public Component {
public:
    bool IsDisPlay() const { return m_isShow; }
    bool IsWaiting() const { return m_isWaiting; }  // also true while visible
    static inline int m_showCount = 0;  // kinds of tips that are waiting or on the screen; none outlives the session

protected:
    void Disabled() override;
    void Wait();  // when there is something to show
    void Slide(bool in);
    void Done();  // when there is nothing left to show

private:
    bool m_isShow = false, m_isWaiting = false;
    Ref<KitTweenPosition> m_posTween;  // from the shown state to the hidden one
    XW_TEMPLATE(XwTipsBase, Component, m_posTween)
};
