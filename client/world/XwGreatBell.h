// The great bell sounds, and all trembles for as long as this is there.
#pragma once
#include "Component.h"

class XwGreatBell : public Component {
    void Created() override;
    void Destroyed() override;
    XW_TEMPLATE(XwGreatBell, Component)
};
