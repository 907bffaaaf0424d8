#include "Pending.h"
#include "XwItemDataMgr.h"

// clang-format off
[[gnu::weak]] void XwItemDataMgr::UpdatePbItemList(const std::vector<ItemMsg>&) { PENDING(); }
[[gnu::weak]] void XwItemDataMgr::UpdateDynamicChestList(const protocol::ChestListSC&) { PENDING(); }
<<<<<<< HEAD
[[gnu::weak]] std::string XwItemDataMgr::GetItemNameByQuality(int) { return PENDING(); }
[[gnu::weak]] bool XwItemDataMgr::CheckIfCanBeForged(int) { return PENDING(); }
=======
>>>>>>> main
