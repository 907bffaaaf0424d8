// The chat lines that this device has heard.
#pragma once
#include "chat.h"

class XwChattingDataMgr {
public:
    static void UpdateChattingMsgList(const GetChatSC& lines);
    static void UpdateAllChattingMsgList(const SendWordChatSC& lines);
    static inline int LastReadForServe = 0;           // id of the last line from all servers
    static inline int m_allSrvChattingFreeTimes = 0;  // free lines to all servers left today
};
