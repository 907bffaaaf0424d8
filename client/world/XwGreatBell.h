// Lets the great bell ring: the screen shakes, all figures turn to the bell, and the music stops until this component
// is destroyed.
#pragma once
#include "Component.h"

class XwGreatBell : public Component {
    void Started() override;
    void Destroyed() override;
    XW_TEMPLATE(XwGreatBell, Component)
};
