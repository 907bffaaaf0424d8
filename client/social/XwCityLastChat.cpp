#include "XwCityLastChat.h"

#include "PetHomeLandSysMgr.h"
#include "WindowKit.h"
#include "XwChatPanel.h"
#include "XwChatTextItem.h"
#include "XwChattingDataMgr.h"
#include "XwFaceText.h"
#include "XwShowElfRun.h"

XW_COMPONENT(XwCityLastChat)

namespace {

using Chat = XwChattingDataMgr;
constexpr float SHOW_TIME = 3.8f;  // seconds
constexpr int MAX_WIDTH = 350;     // of name and text

}  // namespace

void XwCityLastChat::Created() {
    m_self = this;
    OnReply(GetChatSC::MESSAGE, &XwCityLastChat::OnLines);
    OnReply(
        ItemExhibitionCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("SHOWCASE_SHOWN")); },
        [] { Chat::Instance->m_bShowPetItem = false; });
    OnReply(&XwCityLastChat::OnCreature);
    ShowDot();
}

void XwCityLastChat::Create() {
    if (m_self) m_self->Show();
}

void XwCityLastChat::ShowDot() {
    const bool hasButton = !PetHomeLandSysMgr::m_inHomeLandSys;  // on which the dot is shown
    SetActive(PrivateRedTip, hasButton && Chat::Instance->IsUnread(Chat::E_PRIVATE));
}
void XwCityLastChat::Show() {
    ShowDot();
    const auto& lines = Chat::Instance->GetLines(Chat::E_WORLD);
    if (lines.empty() || lines.back() == m_line) return;
    m_line = lines.back();
    const std::string name = m_line.playerInfo ? m_line.playerInfo->name : "";
    const bool isLink = XwChatTextItem::IsLink(m_line, Chat::E_WORLD);
    m_nameLabel->SetMarkup(false);
    m_nameLabel->SetText(name + ":");
    m_text->SetText(
        isLink ? m_line.chatStr.substr(0, m_line.chatStr.find('+'))
               : XwFaceText::Shorten(m_line.chatStr, m_nameLabel->GetFontSize(), MAX_WIDTH - m_nameLabel->GetWidth()),
        2000);
    SetActive(m_linkBtn, isLink);
    SetActive(m_strip, true);
    CancelInvoke(&XwCityLastChat::Hide);
    Invoke(&XwCityLastChat::Hide, SHOW_TIME);
}
void XwCityLastChat::Hide() { SetActive(m_strip, false); }

void XwCityLastChat::OnLines() {
    Show();
    if (std::exchange(Chat::Instance->m_bShowPetItem, false)) OpenChat();  // which shows the shared creature
}
void XwCityLastChat::OnCreature(const ItemExhibitionInfoSC& shown) {
    if (shown.cardInfo) XwShowElfRun::ShowElf(*shown.cardInfo, Chat::Instance->m_ShowName);
}

void XwCityLastChat::OpenChat() { XwChatPanel::Create(); }
void XwCityLastChat::OpenLink() { XwChatTextItem::OpenLink(m_line, m_linkBtn); }
