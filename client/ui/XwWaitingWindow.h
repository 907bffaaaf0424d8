// Covers the screen during a request. Its content appears after a moment, so that it doesn't flicker with quick
// replies.
#pragma once
#include "Component.h"

class KitPanel;

class XwWaitingWindow : public Component {
public:
    // If `btnAppearTime` isn't 0, the window closes after that many seconds of game time. Calls aren't counted: one
    // HideWaitingWindow() ends them all.
    static void ShowWaitingWindow(float btnAppearTime = 0);
    static void HideWaitingWindow();
    void OnCancel() { HideWaitingWindow(); }

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void DelayToShowContent();
    void HideByItself() { HideWaitingWindow(); }

    static inline Ref<XwWaitingWindow> m_self;
    Ref<KitPanel> m_uiPanel;
    Ref<Object> m_round;
    XW_TEMPLATE(XwWaitingWindow, Component, m_uiPanel, m_round, OnCancel)
};
