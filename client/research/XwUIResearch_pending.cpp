#include "XwUIResearch.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwUIResearch::OpenPage(int, int) { PENDING(); }
