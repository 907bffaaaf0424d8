// An owned creature lives once, in XwCharacterDataMgr; whoever shows or keeps it holds this.
#pragma once
#include <memory>

namespace protocol {
struct Card;
}
using CardPtr = std::shared_ptr<protocol::Card>;
