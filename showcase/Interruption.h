// What comes between the frames of a Driver's game, for tests of what may happen at any time.
#pragma once
#include <functional>

class Driver;

inline std::function<void(Driver& game)> interrupt;  // before each frame
inline bool losesLine = false;                       // the test itself breaks off a live fight
