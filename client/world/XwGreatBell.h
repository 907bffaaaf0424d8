// The great bell sounds: all trembles, whoever is there turns to it, and until this is gone there is no music beside
// it.
#pragma once
#include "Component.h"

class XwGreatBell : public Component {
    void Started() override;
    void Destroyed() override;
    XW_TEMPLATE(XwGreatBell, Component)
};
