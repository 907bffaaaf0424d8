// A stack of items lives once, in XwItemDataMgr; whoever shows or keeps it holds this and sees it change.
#pragma once
#include <memory>

#include "item_stacks_and_rewards.h"

using ItemPtr = std::shared_ptr<ItemMsg>;
