// A shared pointer to a stack of items. XwItemDataMgr has the only copy of its data, so all holders see its changes.
#pragma once
#include <memory>

#include "items.h"

using ItemPtr = std::shared_ptr<ItemMsg>;
