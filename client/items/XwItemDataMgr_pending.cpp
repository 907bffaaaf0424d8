#include "Pending.h"
#include "XwItemDataMgr.h"

// clang-format off
[[gnu::weak]] void XwItemDataMgr::UpdatePbItemList(const std::vector<ItemMsg>&) { PENDING(); }
[[gnu::weak]] void XwItemDataMgr::UpdateDynamicChestList(const protocol::ChestListSC&) { PENDING(); }
[[gnu::weak]] bool XwItemDataMgr::CheckIfCanBeForged(int) { return PENDING(); }
