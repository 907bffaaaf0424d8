// Short chats of NPCs on the map. Each line leads to the next one.
#pragma once
#include <string>
#include <vector>

class XwStoryChatDataMgr {
public:
    // The lines from this one on; empty if unknown.
    static std::vector<std::string> GetDialogContent(int storyChatId);
    static std::vector<const XwLocalStoryChatInfo*> GetContentList(int chatId);

    static std::string GetContent(int chatId);  // only this line; the last one if several have the same id

    // Unused: never called, but part of the game's design.
    static int GetStroyChatType(int chatId);  // 0 if unknown
};
