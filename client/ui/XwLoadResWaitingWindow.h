// Covers the screen while resources load, from half a second on. It hides itself a second after the time that all shows
// have asked for together.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitPanel;

class XwLoadResWaitingWindow : public Component {
public:
    static void ShowWaitingWindow(float duration, Callback<> onCancel = {});  // real seconds
    static void DecDuration(float decDuration);  // hides it when only the last second is left
    static void HideWaitingWindow();
    void OnCancel();

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

private:
    void Appear();

    static inline Ref<XwLoadResWaitingWindow> m_self;
    float m_duration = 1, m_elapsedTime = 0;
    Callback<> m_onCancelCB;
    Ref<KitPanel> m_uiPanel;
    XW_TEMPLATE(XwLoadResWaitingWindow, Component, m_uiPanel, OnCancel)
};
