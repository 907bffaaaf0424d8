// A creature of the player's team on the battle screen.
#pragma once
#include "Component.h"
#include "Enum.h"

class XwUICharacterBattleSlot : public Component {
public:
    XW_ENUM(State, E_NORMAL, E_BATTLE, E_DEAD);

    XW_TEMPLATE(XwUICharacterBattleSlot, Component)
};
