// Hooks into a Driver's game, for tests of events that may happen at any time.
#pragma once
#include <functional>

class Driver;

inline std::function<void(Driver& game)> interrupt;  // called before each frame
inline bool cutsFight = false;                       // set while a test cuts the connection of a live fight itself
