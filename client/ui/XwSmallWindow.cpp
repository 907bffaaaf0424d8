#include "XwSmallWindow.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwSmallWindow)

// The top window, or E_WINDOW_ID_MAX for the world. Before the first window, the manager has E_WINDOW_ID_START instead.
static XwWindowID GetPlace() {
    using enum XwWindowID;
    const XwWindowID top = XwUIWindowMgr::m_staCurrWindowId;
    return top == E_WINDOW_ID_START ? E_WINDOW_ID_MAX : top;
}
// The interface is hidden during battles.
static bool IsInBattle() { return XwUIWindowMgr::m_self && !XwUIWindowMgr::m_self->GetObject().IsActive(); }

void XwSmallWindow::Created() {
    m_place = GetPlace();
    m_isInBattle = IsInBattle();
    // Stops the player from walking on. On arrival, the screen would be locked or a fight would start below this
    // window.
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, m_place);
}
void XwSmallWindow::LateUpdate() {
    if (m_place != GetPlace() || m_isInBattle != IsInBattle()) Destroy(GetObject());
}
