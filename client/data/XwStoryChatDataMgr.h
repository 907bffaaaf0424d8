// Short chats of people on the map: lines that lead to the next one.
#pragma once
#include <string>
#include <vector>

class XwStoryChatDataMgr {
public:
    // The lines from this one on; none when there is no such line.
    static std::vector<std::string> GetDialogContent(int storyChatId);
    static std::vector<const XwLocalStoryChatInfo*> GetContentList(int chatId);

    static std::string GetContent(int chatId);  // this line alone; of several with the same id the last
    static int GetStroyChatType(int chatId);    // 0: there is no such line
};
