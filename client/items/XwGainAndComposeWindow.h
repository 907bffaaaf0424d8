// Where an item comes from, and what it is made of.
#pragma once
#include "GainAndComposeType.h"

class XwGainAndComposeWindow {
public:
    static void Create(int itemId, GainAndComposeType type);
    static bool IsOpen();
};
