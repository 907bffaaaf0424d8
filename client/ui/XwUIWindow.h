// Base class of all windows on the window stack. Close() closes the window.
#pragma once
#include "Component.h"
#include "XwWindowID.h"

class XwUIWindow : public Component {
public:
    // Notifications from the window stack. Covered windows are inactive.
    enum Msg : int { CREATED = 1, SHOWN = 3, COVERED = 4, REMOVED = 5 };
    virtual void MsgProc(int /*msgID*/) {}
    void Close();

    XwWindowID m_wndID = XwWindowID::E_WINDOW_ID_START;

    XW_TEMPLATE(XwUIWindow, Component)
};
