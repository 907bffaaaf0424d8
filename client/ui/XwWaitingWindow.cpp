#include "XwWaitingWindow.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitPanel.h"
#include "Scenes.h"
#include "Template.h"
#include "Touch.h"
#include "XwAppManager.h"

XW_COMPONENT(XwWaitingWindow)

constexpr float CONTENT_AFTER = 0.4f;

void XwWaitingWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(GetObject().GetBelow<KitCamera>(true));
}

void XwWaitingWindow::ShowWaitingWindow(float btnAppearTime) {
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/WaitingWindow_UI Root");
        if (!made) return;
        made->SetLocalPosition({0, 0, -1001});
    }
    SetActive(m_self, true);
    // Each call has its own end; the earliest one closes the window.
    if (btnAppearTime > 0) m_self->Invoke(&XwWaitingWindow::HideByItself, btnAppearTime);
}

void XwWaitingWindow::HideWaitingWindow() { SetActive(m_self, false); }

void XwWaitingWindow::Enabled() {
    m_uiPanel->SetAlpha(0);
    Invoke(&XwWaitingWindow::DelayToShowContent, CONTENT_AFTER);
    SetActive(m_round, !XwAppManager::m_staIsApCheck && Scenes::GetActiveName() != "main");
}

void XwWaitingWindow::Disabled() {
    CancelInvokes();
    Touch::OnRequestAnswered();
}
void XwWaitingWindow::DelayToShowContent() { m_uiPanel->SetAlpha(1); }
