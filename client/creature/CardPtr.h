// An owned creature lives once, in XwCharacterDataMgr; whoever shows or keeps it holds this.
#pragma once
#include <memory>

using CardPtr = std::shared_ptr<Card>;
