// Covers the screen while resources load, from half a second on. Shows add up their times; it hides itself when they
// are over.
#pragma once
#include "Callback.h"
#include "Engine.h"

class KitPanel;

class XwLoadResWaitingWindow : public Component {
public:
    static void ShowWaitingWindow(float duration, Callback<> onCancel = {});  // in real seconds, one more for the first
    static void DecDuration(float decDuration);  // hides it when a second or less would be left of all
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
    Ref<Object> m_cancelBtn;  // for those who can be cancelled
    XW_TEMPLATE(XwLoadResWaitingWindow, Component, m_uiPanel, m_cancelBtn, OnCancel)
};
