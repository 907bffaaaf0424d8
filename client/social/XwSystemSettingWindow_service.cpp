// Gift codes, bug reports, the blacklist, customer service and logging out.
#include "Device.h"
#include "Host.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAndroidSdkMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwGetCharacterWindow.h"
#include "XwInputWindow.h"
#include "XwPersonRow.h"
#include "XwPlatformDataMgr.h"
#include "XwPrivacyWindow.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "XwSystemSettingWindow.h"
#include "chat.h"
#include "game_session.h"

XW_COMPONENT(XwBlackListItem)

using Self = XwSystemSettingWindow;

// ---- Gift codes

void Self::ExchangeCDkeyListen() {
    m_input = XwInputWindow::Create({.title = Text("CDKEY_TITLE"), .note = Text("CDKEY_NOTE")},
                                    Callback(this, &Self::ConfirmExchange));
}
void Self::ConfirmExchange(const std::string& code) {
    if (code.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_PRINT_CDKEY"));
    HttpMgr::HttpCmdWaitingRequest(SendCDKeyCS{.cdkey = code});
}
void Self::OnExchanged(const SendCDKeySC& reply) {
    if (m_input) m_input->CloseWindow();
    m_newCard = reply.cardId;
    OnNewCreatures({.cards = m_newCards});
}
// The creature from a gift code may arrive before or after the reply to the code.
void Self::OnNewCreatures(const GetCardsSC& reply) {
    m_newCards = reply.cards;
    const auto card = std::ranges::find(m_newCards, m_newCard, &Card::cardId);
    if (!m_newCard || card == m_newCards.end()) return;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(m_newCard);
    if (species) XwGetCharacterWindow::Create(*card, species->m_name, {});
    m_newCard = 0;
}

// ---- Bug reports, the blacklist and customer service

void Self::BugFeedbackListen() {
    m_input = XwInputWindow::Create({.title = Text("BUG_TITLE"), .limit = 300, .isLong = true},
                                    Callback(this, &Self::SubmitBug));
}
void Self::SubmitBug(const std::string& text) {
    if (text.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLESSE_INPUT_BUG"));
    HttpMgr::HttpCmdWaitingRequest(SendBugMsgCS{.bugStr = text});
}
void Self::OnSubmitted() {
    if (m_input) m_input->CloseWindow();
    XwPopupWindow::ShowPopupWindow(Text("SUBMIT_BUG_SUCCESS"));
}

void Self::BlackListListen() {
    SetActive(m_blackListPannel, true);
    HttpMgr::HttpCmdWaitingRequest(GetBlacklistListCS{});
}
void Self::OnBlackList(const GetBlacklistListSC& reply) {
    SetActive(m_BlackTipsObj, reply.list.empty());
    m_blackListNode->Fill<XwBlackListItem>("Windows/BlcakListItem", reply.list,
                                           [](XwBlackListItem& row, const PlayerInfo& who) { row.SetPlayer(who); });
}

void Self::ServiceListen() {
    RuleWindow::Create(Text("SERVICE_TITLE"), Text("SERVICE_LABEL") + XwSdkMgr::m_serviceContent);
}
void Self::JumpGameListen() { Device::OpenInBrowser(Text("OFFICIAL_WEBSITE")); }
void Self::OnPrivacyBtnEvent() { XwPrivacyWindow::Create({}, XwPrivacyWindow::POLICY); }
void Self::OnAgreement() { XwPrivacyWindow::Create({}, XwPrivacyWindow::AGREEMENT); }

// ---- Logging out

void Self::LogoutListen() {
    if (!XwPlatformDataMgr::IsLogoutCloseAccount()) return DoLogoutProc();
    XwCommon::Ask(Text("CLOSE_ACCOUNT_TIP"), [] { HttpMgr::HttpCmdRequest(CloseAccountCS{}); });
}
void Self::DoLogoutProc() {
    if (m_self) m_self->CloseWindow();  // sends the settings to the server
    XwAndroidSdkMgr::SdkLogout();
    XwStatisticsSdk::Logout();
    if (!Host::IsInstalled()) Messenger::Broadcast(XwMacro::SESSION_ENDED);  // with a host, when it reports the logout
}

void XwBlackListItem::RemoveBlackListListen() {
    HttpMgr::HttpCmdWaitingRequest(SetBlacklistCS{.playerId = GetPlayerId()});
}
