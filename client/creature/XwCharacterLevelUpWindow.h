// What a creature has gained with its new level.
#pragma once
#include "Object.h"

class XwCharacterLevelUpWindow {
public:
    static Ref<Object> Create(const Card& card, int levels = 1);
};
