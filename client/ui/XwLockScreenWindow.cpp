#include "XwLockScreenWindow.h"

#include "Engine.h"
#include "Template.h"

XW_COMPONENT(XwLockScreenWindow)

void XwLockScreenWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
}

void XwLockScreenWindow::Create(float lockTime) {
    if (!(lockTime > 0)) return;
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/LockScreenWindow_UI Root");
        if (!made) return;
        made->SetPosition({87, -1001, -1001});
    }
    SetActive(m_self, true);
    m_self->CancelInvokes();
    m_self->Invoke(&XwLockScreenWindow::UnactiveWindow, lockTime);
}

void XwLockScreenWindow::Hide() {
    if (m_self) m_self->UnactiveWindow();
}

void XwLockScreenWindow::UnactiveWindow() {
    CancelInvokes();
    GetObject().SetActive(false);
}
