#include "XwSmallWindow.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwSmallWindow)

// The interface is hidden during battles.
static bool IsInBattle() { return XwUIWindowMgr::m_self && !XwUIWindowMgr::m_self->GetObject().IsActive(); }

void XwSmallWindow::Created() {
    m_place = XwUIWindowMgr::m_staCurrWindowId;
    m_isInBattle = IsInBattle();
    // Stops the player from walking on. On arrival, the screen would be locked or a fight would start below this
    // window.
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, m_place);
}
void XwSmallWindow::LateUpdate() {
    if (m_place != XwUIWindowMgr::m_staCurrWindowId || m_isInBattle != IsInBattle()) Destroy(GetObject());
}
