// The size of what the game draws on, in pixels. The canvas keeps it true.
#pragma once
#include "Maths.h"

namespace Screen {
inline Size s_size{1280, 720};
inline Size GetSize() { return s_size; }
inline void SetSize(Size size) { s_size = size; }
}  // namespace Screen
