// The size of the screen in pixels. Canvas keeps it up to date.
#pragma once
#include <algorithm>

#include "Maths.h"

namespace Screen {
inline Size s_size{1280, 720};
inline Size GetSize() { return s_size; }
inline void SetSize(Size size) { s_size = size; }
// Pixels per interface unit. Every screen shows at least 1280 x 720 units, most show slightly more.
inline float GetUnit() { return std::min(float(s_size.width) / 1280, float(s_size.height) / 720); }
}  // namespace Screen
