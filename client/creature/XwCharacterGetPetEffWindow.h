// The big moment in which a creature comes along.
#pragma once
#include "Callback.h"

class XwCharacterGetPetEffWindow {
public:
    static void Create(int cardId, Callback<> closed, bool isAwakenAgain);
};
