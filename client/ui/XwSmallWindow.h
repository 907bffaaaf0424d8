// A small window above a window of the stack or above the world. It closes when something else is shown there, or when
// a battle starts or ends.
#pragma once
#include "Component.h"
#include "XwWindowID.h"

class XwSmallWindow : public Component {
protected:
    void Created() override;
    void LateUpdate() override;

private:
    XwWindowID m_place = XwWindowID::E_WINDOW_ID_MAX;
    bool m_isInBattle = false;
    XW_TEMPLATE(XwSmallWindow, Component)
};
