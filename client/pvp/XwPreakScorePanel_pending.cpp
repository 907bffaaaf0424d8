#include "XwPreakScorePanel.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwPreakScorePanel::CreatWindow(const std::vector<CardPtr>&, const std::vector<CardPtr>&, int, int, int) { PENDING(); }
