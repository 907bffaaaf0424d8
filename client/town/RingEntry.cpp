// Enters the rings: logs in to their server, polls until it is ready, and opens the hall, or joins the room of the chat
// link that the player has tapped.
#include "CodeInputWindow.h"
#include "CombatPlatformRoomWindow.h"
#include "CombatPlatformWindow.h"
#include "HttpMgr.h"
#include "Replies.h"
#include "Texts.h"
#include "XwChatPanel.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwUIEnterWinPVP.h"
#include "combat_platform.h"

namespace {

constexpr float POLL_INTERVAL = 0.5f;  // seconds
constexpr int MAX_POLLS = 7;

class RingEntry : public Component {
    void Created() override;
    void OnLogin(const PVPRingLoginSC& reply);
    void OnRingState(const PVPRingLoadSC& reply);
    void AskRingAgain();
    void GetCombatPlatformServerIsOk();
    void Enter();
    void JoinHouseCallBack(int ringId, const std::string& password);
    void ShowJoinHouseResult(const PVPRingJoinSC& data);

    int m_combatPlatformCount = 0;  // polls without success
    XW_TEMPLATE(RingEntry, Component)
};
REPLIES_OF(RingEntry)

void RingEntry::Created() {
    OnReplyFirst(&RingEntry::OnLogin);
    OnReplyFirst(&RingEntry::OnRingState);
    OnReplyFirst(&RingEntry::ShowJoinHouseResult);
}

void RingEntry::OnLogin(const PVPRingLoginSC& reply) {
    if (reply.code != 0) return XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_LOGINERROR"));
    m_combatPlatformCount = 0;
    AskRingAgain();
}

void RingEntry::OnRingState(const PVPRingLoadSC& reply) {
    if (reply.isServerReady) Enter();
    else if (++m_combatPlatformCount < MAX_POLLS) AskRingAgain();
    else XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSERVERADDR"));
}

void RingEntry::AskRingAgain() {
    CancelInvoke(&RingEntry::GetCombatPlatformServerIsOk);
    InvokeReal(&RingEntry::GetCombatPlatformServerIsOk, POLL_INTERVAL);
    XwLockScreenWindow::Create(POLL_INTERVAL);
}

void RingEntry::GetCombatPlatformServerIsOk() { HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingServerReadyCS{}); }

// Whether the player comes from the entry window, and not from a chat link.
bool IsForHall() {
    return XwUIEnterWinPVP::m_Instance && !(XwChatPanel::m_self && XwChatPanel::m_self->m_JoinInfo.ringId);
}

void RingEntry::Enter() {
    XwLockScreenWindow::Hide();
    if (IsForHall()) CombatPlatformWindow::CreateCombatPlatformHallWin();
    else if (const auto chat = XwChatPanel::m_self)
        JoinHouseCallBack(chat->m_JoinInfo.ringId, chat->m_JoinInfo.password);
}

void RingEntry::JoinHouseCallBack(int ringId, const std::string& password) {
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingJoinCS{.ringId = ringId, .password = password});
}

void RingEntry::ShowJoinHouseResult(const PVPRingJoinSC& data) {
    if (IsForHall()) return;  // the hall handles the reply
    enum { JOINED = 0, NEEDS_PASSWORD = 2 };
    if (data.rs == JOINED && data.ring) return CombatPlatformRoomWindow::Create(*data.ring, "", true);
    if (!data.msg.empty()) XwPopupWindow::ShowPopupWindow(data.msg);
    if (data.rs == NEEDS_PASSWORD && XwChatPanel::m_self)
        CodeInputWindow::CreateCodeInputWindow({this, &RingEntry::JoinHouseCallBack},
                                               XwChatPanel::m_self->m_JoinInfo.ringId);
}

}  // namespace
