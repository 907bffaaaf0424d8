#include "XwChattingDataMgr.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwChattingDataMgr::UpdateChattingMsgList(const GetChatSC&) { PENDING(); }
[[gnu::weak]] void XwChattingDataMgr::UpdateAllChattingMsgList(const SendWordChatSC&) { PENDING(); }
