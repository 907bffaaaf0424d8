// A small window belongs to the place that it lies over, a window of the stack or the world: it goes when another place
// comes up, or a battle.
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
