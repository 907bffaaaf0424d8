// Covers the screen while a request is under way. Its content appears after a moment, so that quick replies don't
// flicker.
#pragma once
#include "Component.h"

class KitPanel;

class XwWaitingWindow : public Component {
public:
    // Above 0, it hides itself after so many seconds of game time. There is no counting: one hide ends all shows.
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
