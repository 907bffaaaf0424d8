#include "XwPopupWindow.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitPanel.h"
#include "Template.h"
#include "Utf.h"
#include "XwAppManager.h"

XW_COMPONENT(XwPopupWindow)

// The last two count from the end of the reading time.
constexpr float POP_TIME = 0.5f, FADE_TIME = 1, HIDE_DELAY = 1.1f;

static float TimeToRead(const std::string& content) {
    constexpr float SHORTEST = 1.3f, SECONDS_PER_LETTER = 0.15f;
    return std::max(SHORTEST, SECONDS_PER_LETTER * float(Utf::Length(content)));
}

void XwPopupWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    XwAppManager::SetCameraViewportRect(m_camera->Get<KitCamera>());
}

void XwPopupWindow::ShowPopupWindow(const std::string& content) {
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/PopupWindow_UI Root");
        if (!made) return;
        made->SetLocalPosition({0, 0, -1002});
    }
    SetActive(m_self, true);
    m_self->m_contentLabel->SetText(content);
    m_self->m_age = 0;
    m_self->Show();
}

void XwPopupWindow::HidePopupWindow() { SetActive(m_self, false); }

void XwPopupWindow::Show() {
    const float pop = Clamp01(m_age / POP_TIME) - 1;  // overshoots a little
    m_camera->SetLocalScale(0.2f + 0.8f * (1 + 2.7f * pop * pop * pop + 1.7f * pop * pop));
    m_panelRootCS->SetAlpha(1 - Clamp01((m_age - TimeToRead(m_contentLabel->GetText())) / FADE_TIME));
}

void XwPopupWindow::Update() {
    m_age += Time::UnscaledDelta();  // messages also appear while a battle is paused
    Show();
    if (m_age >= TimeToRead(m_contentLabel->GetText()) + HIDE_DELAY) HidePopupWindow();
}
