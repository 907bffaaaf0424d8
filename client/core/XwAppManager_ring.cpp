// The way into a room of the PvP ring: log in to its server, ask until it is ready, join. The entry window of the
// fights against players does this itself while it is open.
#include "CodeInputWindow.h"
#include "CombatPlatformRoomWindow.h"
#include "HttpMgr.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwChatPanel.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwUIEnterWinPVP.h"
#include "combat_platform.h"

namespace {

constexpr float ASK_AGAIN = 0.5f;  // seconds
constexpr int MOST_TRIES = 6;      // after the first

}  // namespace

void XwAppManager::ListenRing() {
    OnReplyFirst(ProtocolId::E_LOGIN_COMBATPLATFORM_SERVER_3000000, &XwAppManager::OnRingReply);
    OnReplyFirst(ProtocolId::E_COMBATPLATFORM_SERVER_READY_3000001, &XwAppManager::OnRingReply);
    OnReplyFirst(ProtocolId::E_COMBATPLATFORM_JOIN_PLATFORM_3000023, &XwAppManager::OnRingReply);
}

void XwAppManager::OnRingReply(const RspMsgCntx& reply) {
    if (XwUIEnterWinPVP::m_Instance) return;
    if (reply.msgType == ProtocolId::E_COMBATPLATFORM_SERVER_READY_3000001) {
        ++m_combatPlatformCount;
        CancelInvoke(&XwAppManager::GetCombatPlatformServerIsOk);
    }
    if (reply.code != 0) return reply.ShowError();
    switch (reply.msgType) {
        case ProtocolId::E_LOGIN_COMBATPLATFORM_SERVER_3000000:
            if (reply.Read<PVPRingLoginSC>().code == 0) AskRingAgain();
            else XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_LOGINERROR"));
            break;
        case ProtocolId::E_COMBATPLATFORM_SERVER_READY_3000001:
            OnRingState(reply.Read<PVPRingLoadSC>().isServerReady);
            break;
        default: ShowJoinHouseResult(reply.Read<PVPRingJoinSC>());
    }
}

void XwAppManager::OnRingState(bool isReady) {
    if (isReady) {
        m_combatPlatformCount = 0;
        if (const auto chat = XwChatPanel::m_self)
            JoinHouseCallBack(chat->m_JoinInfo.ringId, chat->m_JoinInfo.password);
        XwLockScreenWindow::Hide();
    } else if (m_combatPlatformCount > MOST_TRIES) {
        m_combatPlatformCount = 0;
        XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSERVERADDR"));
    } else {
        AskRingAgain();
    }
}

void XwAppManager::AskRingAgain() {
    CancelInvoke(&XwAppManager::GetCombatPlatformServerIsOk);
    InvokeReal(&XwAppManager::GetCombatPlatformServerIsOk, ASK_AGAIN);
    XwLockScreenWindow::Create(ASK_AGAIN);
}

void XwAppManager::GetCombatPlatformServerIsOk() {
    HttpMgr::HttpComabatPlatformWaitingRequest(ProtocolId::E_COMBATPLATFORM_SERVER_READY_3000001, 0);
}

void XwAppManager::JoinHouseCallBack(int ringId, const std::string& password) {
    HttpMgr::HttpComabatPlatformWaitingRequest(ProtocolId::E_COMBATPLATFORM_JOIN_PLATFORM_3000023,
                                               PVPRingJoinCS{.ringId = ringId, .password = password});
}

void XwAppManager::ShowJoinHouseResult(const PVPRingJoinSC& data) {
    enum { JOINED = 0, NEEDS_PASSWORD = 2 };
    if (data.rs == JOINED && data.ring) CombatPlatformRoomWindow::Create(*data.ring, "", true);
    else if (data.rs == NEEDS_PASSWORD && XwChatPanel::m_self)
        CodeInputWindow::CreateCodeInputWindow({this, &XwAppManager::JoinHouseCallBack},
                                               XwChatPanel::m_self->m_JoinInfo.ringId);
    else XwPopupWindow::ShowPopupWindow(data.msg);
}
