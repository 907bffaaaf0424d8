#include "CombatPlatformChat.h"

#include "LoginServer.h"
#include "WindowKit.h"
#include "XwPlayer.h"

XW_COMPONENT(CombatPlatformChat)

using Chat = CombatPlatformChat;

std::string Chat::GetServerName(int serverId) {
    const std::string name = LoginServer::GetSeverNameById(serverId);
    return name.substr(0, name.find('-'));
}

void Chat::Create(bool isInRoom) {
    const Ref<Object> made = Make("Windows/CombatPlatformChat");
    if (!made) return;
    SetActive(m_self->m_tabs, isInRoom);
    m_self->m_shown = isInRoom ? E_Private : E_Public;
}
void Chat::Created() {
    m_self = this;
    OnReply(&Chat::OnLines);
    OnReply(PVPRingTalkSC::MESSAGE, &Chat::OnSent);
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingGetChatListCS{});
}

void Chat::OnLines(const PVPRingGetChatListSC& list) {
    constexpr size_t MAX_LINES = 40;
    for (const PVPRingChatMsg& line : list.msgs) {
        auto& lines = m_lines[line.type == E_Private];
        const std::string server = GetServerName(line.serverId);
        std::string who = (server.empty() ? "" : server + "-") + line.senderName;
        if (line.senderId == XwPlayer::Instance->GetId()) who = Text("RING_CHAT_ME");
        lines.push_back(who + ": " + line.content);
        if (lines.size() > MAX_LINES) lines.pop_front();
    }
    Show();
}
// Follows the talk, unless the player has scrolled up to older lines.
void Chat::Show() {
    const bool isAtEnd = m_scroll->IsAtEnd();
    std::string text;
    for (const std::string& line : m_lines[m_shown == E_Private]) text += (text.empty() ? "" : "\n") + line;
    m_text->SetText(text);
    SetActive(m_silence, text.empty());
    if (isAtEnd) m_scroll->SetProgress(1);
}
void Chat::Choose(int type) {
    m_shown = type;
    Show();
    m_scroll->SetProgress(1);
}

void Chat::OnSend() {
    if (m_input->GetText().empty()) return XwPopupWindow::ShowPopupWindow(Text("INPUT_CHAT_TEXT"));
    m_sentText = m_input->GetText();
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingTalkCS{.content = m_sentText, .type = m_shown});
}
void Chat::OnSent() {  // keeps what the player has typed since sending
    m_scroll->SetProgress(1);
    const std::string text = m_input->GetText();
    m_input->SetText(text.starts_with(m_sentText) ? text.substr(m_sentText.size()) : text);
}
void Chat::OnClose() { Destroy(GetObject()); }
