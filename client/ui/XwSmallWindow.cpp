#include "XwSmallWindow.h"

#include "Engine.h"
#include "Messenger.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwSmallWindow)

// The interface hides its windows for the length of a battle.
static bool IsInBattle() { return XwUIWindowMgr::m_self && !XwUIWindowMgr::m_self->GetObject().IsActive(); }

void XwSmallWindow::Created() {
    m_place = XwUIWindowMgr::m_staCurrWindowId, m_isInBattle = IsInBattle();
    // Below it he would arrive, and what he went for would lock the screen or bring a fight.
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, m_place);
}
void XwSmallWindow::LateUpdate() {
    if (m_place != XwUIWindowMgr::m_staCurrWindowId || m_isInBattle != IsInBattle()) Destroy(GetObject());
}
