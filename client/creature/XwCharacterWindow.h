// The window of a creature.
#pragma once
#include <cstdint>

class XwCharacterWindow {
public:
    static void Create(int64_t id);  // an owned one, with its team or by itself
};
