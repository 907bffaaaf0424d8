#include "XwChampionChest.h"

#include "Pending.h"

XW_COMPONENT(XwChampionChest)

// clang-format off
[[gnu::weak]] void XwChampionChest::PlayChestAnimation() { PENDING(); }
