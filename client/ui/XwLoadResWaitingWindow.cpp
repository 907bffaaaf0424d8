#include "XwLoadResWaitingWindow.h"

#include "KitCamera.h"
#include "KitPanel.h"
#include "Template.h"
#include "XwAppManager.h"

XW_COMPONENT(XwLoadResWaitingWindow)

constexpr float APPEARS_AFTER = 0.5f, ALPHA = 0.8f, MIN_DURATION = 1;

void XwLoadResWaitingWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject().GetBelow<KitCamera>(true));
}

void XwLoadResWaitingWindow::Enabled() {
    m_duration = MIN_DURATION;
    m_elapsedTime = 0;
    m_uiPanel->SetAlpha(0);
    InvokeReal(&XwLoadResWaitingWindow::Appear, APPEARS_AFTER);
}

void XwLoadResWaitingWindow::Appear() { m_uiPanel->SetAlpha(ALPHA); }

void XwLoadResWaitingWindow::ShowWaitingWindow(float duration, Callback<> onCancel) {
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/LoadResWaitingWindow_UI Root");
        if (!made) return;
        made->SetLocalPosition({0, 0, -1001});
    }
    SetActive(m_self, true);
    SetActive(m_self->m_cancelBtn, bool(onCancel));
    m_self->m_onCancelCB = std::move(onCancel);
    if (duration > 0) m_self->m_duration += duration;
}

void XwLoadResWaitingWindow::DecDuration(float decDuration) {
    if (m_self && (m_self->m_duration -= decDuration) <= MIN_DURATION) HideWaitingWindow();
}

void XwLoadResWaitingWindow::Update() {
    if ((m_elapsedTime += Time::UnscaledDelta()) >= m_duration) HideWaitingWindow();
}

void XwLoadResWaitingWindow::OnCancel() {
    const Callback<> cancelled = m_onCancelCB;  // a copy, since it may show the window again
    HideWaitingWindow();
    cancelled();
}
