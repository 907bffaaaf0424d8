#include "XwLockScreenWindow.h"

#include "Engine.h"
#include "Keys.h"
#include "KitBox.h"
#include "Template.h"
#include "Touch.h"

XW_COMPONENT(XwLockScreenWindow)

void XwLockScreenWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    GetObject().GetBelow<KitBox>(true)->onPress = [this](Object&, bool down) {
        m_finger = down ? Touch::GetFinger() : NONE;
    };
    Keys::onLocked = [](const std::string& key) {
        if (m_self) m_self->OnKey(key);
    };
}

void XwLockScreenWindow::Update() { GetObject().GetBelow<KitBox>(true)->SetEnabled(Time::GetScale() > 0); }

void XwLockScreenWindow::Create(float lockTime) {
    if (!(lockTime > 0)) return;
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/LockScreenWindow_UI Root");
        if (!made) return;
        made->SetPosition({87, -1001, -1001});
    }
    SetActive(m_self, true);
    m_self->m_isListening = false;
    m_self->CancelInvokes();
    m_self->Invoke(&XwLockScreenWindow::UnactiveWindow, lockTime);
}

void XwLockScreenWindow::CreateListening(float lockTime) {
    Create(lockTime);
    if (m_self) m_self->m_isListening = true;
}

void XwLockScreenWindow::Hide() {
    if (m_self) m_self->UnactiveWindow();
}

void XwLockScreenWindow::OnTap() {
    if (!m_isListening) return;
    m_key.clear();
    m_tapper = Touch::GetFinger();  // another finger may hold the joystick
    m_tappedAt = Touch::GetPosition(m_tapper);
    m_tapped = Time::Real();
}

void XwLockScreenWindow::OnKey(const std::string& key) {
    if (!m_isListening) return;
    m_key = key;
    m_tapped = Time::Real();
}

void XwLockScreenWindow::UnactiveWindow() {
    constexpr float MAX_TAP_AGE = 0.8f;
    CancelInvokes();
    GetObject().SetActive(false);
    const double tapped = std::exchange(m_tapped, -1);
    const int finger = std::exchange(m_finger, NONE);
    if (!m_isListening) return;
    if (finger != NONE) return Touch::Down(Touch::GetPosition(finger), finger);  // the finger is still down
    if (tapped < std::max(0., Time::Real() - MAX_TAP_AGE)) return;
    m_key.empty() ? Touch::Tap(m_tappedAt, m_tapper) : Keys::Press(m_key);
}
