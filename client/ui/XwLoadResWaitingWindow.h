// Covers the screen while resources load; visible after half a second. The durations of several calls add up. The
// window closes when they are over.
#pragma once
#include "Callback.h"
#include "Engine.h"

class KitPanel;

class XwLoadResWaitingWindow : public Component {
public:
    // `duration` is in seconds of real time. The first call adds one second.
    static void ShowWaitingWindow(float duration, Callback<> onCancel = {});
    // Shortens the total duration. Closes the window if that is then a second or less.
    static void DecDuration(float decDuration);
    static void HideWaitingWindow() { SetActive(m_self, false); }
    void OnCancel();

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override { CancelInvokes(); }

private:
    void Appear();

    static inline Ref<XwLoadResWaitingWindow> m_self;
    float m_duration = 0, m_elapsedTime = 0;
    Callback<> m_onCancelCB;
    Ref<KitPanel> m_uiPanel;
    Ref<Object> m_cancelBtn;  // visible if `onCancel` is set
    XW_TEMPLATE(XwLoadResWaitingWindow, Component, m_uiPanel, m_cancelBtn, OnCancel)
};
