// Shows how a creature's stats have grown with its new levels.
#pragma once
#include "Object.h"

class XwCharacterLevelUpWindow {
public:
    static Ref<Object> Create(const Card& card, int oldLevel, int newLevel);
};
