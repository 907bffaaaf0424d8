// A creature has come to the player.
#pragma once
#include "Callback.h"

class XwGetCharacterWindow {
public:
    static void Create(const Card& card, const std::string& name, Callback<> closed);
};
