// The size of what the game draws on, in pixels. The canvas keeps it true.
#pragma once
#include <algorithm>

#include "Maths.h"

namespace Screen {
inline Size s_size{1280, 720};
inline Size GetSize() { return s_size; }
inline void SetSize(Size size) { s_size = size; }
// Pixels of an interface unit: 1280 x 720 of them are seen on every screen, and on most a little more.
inline float GetUnit() { return std::min(float(s_size.width) / 1280, float(s_size.height) / 720); }
}  // namespace Screen
