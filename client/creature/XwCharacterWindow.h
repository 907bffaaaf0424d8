// The window of a creature.
#pragma once
#include <vector>

#include "CardPtr.h"

class XwCharacterWindow {
public:
    enum EnterType : int { E_PERSONAL_VALUE_PANEL = 1, E_SPRITE = 6 };
    static void Create(const std::vector<CardPtr>& cards, int enterType);  // these, the first one shown
    static void GoNL();  // the open one turns to its page of effort
    static void Create(int64_t id);  // an owned one, with its team or by itself
};
