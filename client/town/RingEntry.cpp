// Enters a room of the rings from a chat link: logs in to the rings' server, polls until it is ready, and joins. When
// the player goes to the hall instead, XwUIEnterWinPVP handles the replies.
#include "CodeInputWindow.h"
#include "CombatPlatformRoomWindow.h"
#include "HttpMgr.h"
#include "Replies.h"
#include "Texts.h"
#include "XwChatPanel.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwUIEnterWinPVP.h"
#include "combat_platform.h"

namespace {

constexpr float POLL_INTERVAL = 0.5f;  // seconds
constexpr int MAX_RETRIES = 6;

class RingEntry : public Component {
    void Created() override;
    void OnRingReply(const RspMsgCntx& reply);
    void OnRingState(bool isReady);
    void AskRingAgain();
    void GetCombatPlatformServerIsOk();
    void JoinHouseCallBack(int ringId, const std::string& password);
    void ShowJoinHouseResult(const PVPRingJoinSC& data);

    int m_combatPlatformCount = 0;  // polls without success
    XW_TEMPLATE(RingEntry, Component)
};
REPLIES_OF(RingEntry)

void RingEntry::Created() {
    OnReplyFirst(PVPRingLoginSC::MESSAGE, &RingEntry::OnRingReply);
    OnReplyFirst(PVPRingLoadSC::MESSAGE, &RingEntry::OnRingReply);
    OnReplyFirst(PVPRingJoinSC::MESSAGE, &RingEntry::OnRingReply);
}

void RingEntry::OnRingReply(const RspMsgCntx& reply) {
    if (XwUIEnterWinPVP::IsForRings()) return;
    if (reply.msgType == PVPRingLoadSC::MESSAGE) {
        ++m_combatPlatformCount;
        CancelInvoke(&RingEntry::GetCombatPlatformServerIsOk);
    }
    if (reply.code != 0) return;
    switch (reply.msgType) {
        case PVPRingLoginSC::MESSAGE:
            if (reply.Read<PVPRingLoginSC>().code == 0) AskRingAgain();
            else XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_LOGINERROR"));
            break;
        case PVPRingLoadSC::MESSAGE: OnRingState(reply.Read<PVPRingLoadSC>().isServerReady); break;
        default: ShowJoinHouseResult(reply.Read<PVPRingJoinSC>());
    }
}

void RingEntry::OnRingState(bool isReady) {
    if (isReady) {
        m_combatPlatformCount = 0;
        if (const auto chat = XwChatPanel::m_self)
            JoinHouseCallBack(chat->m_JoinInfo.ringId, chat->m_JoinInfo.password);
        XwLockScreenWindow::Hide();
    } else if (m_combatPlatformCount > MAX_RETRIES) {
        m_combatPlatformCount = 0;
        XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSERVERADDR"));
    } else {
        AskRingAgain();
    }
}

void RingEntry::AskRingAgain() {
    CancelInvoke(&RingEntry::GetCombatPlatformServerIsOk);
    InvokeReal(&RingEntry::GetCombatPlatformServerIsOk, POLL_INTERVAL);
    XwLockScreenWindow::Create(POLL_INTERVAL);
}

void RingEntry::GetCombatPlatformServerIsOk() { HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingServerReadyCS{}); }

void RingEntry::JoinHouseCallBack(int ringId, const std::string& password) {
    HttpMgr::HttpComabatPlatformWaitingRequest(PVPRingJoinCS{.ringId = ringId, .password = password});
}

void RingEntry::ShowJoinHouseResult(const PVPRingJoinSC& data) {
    enum { JOINED = 0, NEEDS_PASSWORD = 2 };
    if (data.rs == JOINED && data.ring) return CombatPlatformRoomWindow::Create(*data.ring, "", true);
    if (!data.msg.empty()) XwPopupWindow::ShowPopupWindow(data.msg);
    if (data.rs == NEEDS_PASSWORD && XwChatPanel::m_self)
        CodeInputWindow::CreateCodeInputWindow({this, &RingEntry::JoinHouseCallBack},
                                               XwChatPanel::m_self->m_JoinInfo.ringId);
}

}  // namespace
