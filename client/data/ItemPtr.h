// A shared pointer to a stack of items. XwItemDataMgr has the only copy of its data, so all holders see its changes.
#pragma once
#include <memory>

#include "item_stacks_and_rewards.h"

using ItemPtr = std::shared_ptr<ItemMsg>;
