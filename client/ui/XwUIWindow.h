// Base of every window on the window stack. A window closes itself with Close().
#pragma once
#include "Component.h"
#include "XwWindowID.h"

class XwUIWindow : public Component {
public:
    // What a window hears of its life on the stack. Covered ones are switched off.
    enum Msg : int { CREATED = 1, SHOWN = 3, COVERED = 4, REMOVED = 5 };
    virtual void MsgProc(int /*msgID*/) {}
    void Close();

    XwWindowID m_wndID = XwWindowID::E_WINDOW_ID_START;

    XW_TEMPLATE(XwUIWindow, Component)
};
