#include "XwStoryChatDataMgr.h"

#include "XwConfig.h"
#include "story_chat_tables.h"

using Line = XwLocalStoryChatInfo;

static const XwConfig<StoryChatList> s_file("/Xml/RC2/storyChat.pb");
static const XwModelManager s_lines(s_file, &StoryChatList::m_list, &Line::m_StoryChatId);
static const XwModelManager s_lastLines(s_file, &StoryChatList::m_list, &Line::m_StoryChatId, true);

std::vector<const Line*> XwStoryChatDataMgr::GetContentList(int chatId) {
    std::vector<const Line*> lines;
    // Stops at a line that was already said, in case they form a cycle.
    for (auto line = s_lines.Get(chatId); line && std::ranges::count(lines, line) == 0;
         line = line->m_NextStoryChatId ? s_lines.Get(line->m_NextStoryChatId) : nullptr)
        lines.push_back(&*line);
    return lines;
}
std::vector<std::string> XwStoryChatDataMgr::GetDialogContent(int storyChatId) {
    std::vector<std::string> texts;
    for (const Line* line : GetContentList(storyChatId)) texts.push_back(line->m_ChatContent);
    return texts;
}

std::string XwStoryChatDataMgr::GetContent(int chatId) {
    const auto line = s_lastLines.Get(chatId);
    return line ? line->m_ChatContent : "";
}
int XwStoryChatDataMgr::GetStroyChatType(int chatId) {
    const auto line = s_lines.Get(chatId);
    return line ? line->m_StoryChatType : 0;
}
