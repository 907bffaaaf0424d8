#include "TcpLcMgr.h"

#include "Messenger.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "Transfer.h"
#include "XwPlatformDataMgr.h"
#include "XwUserAccount.h"
#include "live_fight.h"

XW_COMPONENT(TcpLcMgr)

namespace {

constexpr int MESSAGES_PER_FRAME = 3;
constexpr float HEARTBEAT = 3;  // seconds of real time, so that a paused game stays connected

void Tell(const MsgNode& message) { Messenger::Broadcast(XwMacro::TCPLC_NETWORK_CMD, message); }

}  // namespace

void TcpLcMgr::LuanchTcpLC(const std::string& ip, int port, const std::string& token, int style) {
    if (!m_self) return;
    CloseNetwork();
    const AnyRequest login = style == 0 ? AnyRequest(PVPLoginCS{.token = token}) : PVPOtherLoginCS{.token = token};
    if (XwUserAccount::friendsServer.empty()) return m_self->Open(ip, port, login);
    // The owner of a name can let it lead to any machine at any time, also to those in the player's own network.
    // Therefore the fight's connection, which isn't encrypted, goes to the machine that has just proved to be the
    // server.
    m_self->m_search = Transfer::Get(
        XwPlatformDataMgr::m_platformInfo.m_domain + "/key",
        [port, login](const Transfer& server) {
            if (m_self) m_self->Open(server.GetMachine(), port, login);
        },
        true);
}

void TcpLcMgr::Open(const std::string& host, int port, const AnyRequest& login) {
    m_tcpLcClient.Connect(host, port);
    m_open = true;
    SendCmdWaitingRequest(login);
    InvokeReal(&TcpLcMgr::SendHeartBeat, HEARTBEAT, HEARTBEAT);
}

void TcpLcMgr::CloseNetwork() {
    if (!m_self) return;
    if (m_self->m_search) m_self->m_search->Cancel();
    m_self->CancelInvoke(&TcpLcMgr::SendHeartBeat);
    m_self->m_tcpLcClient.Close();
    m_self->m_open = false;
}

void TcpLcMgr::SendCmdWaitingRequest(const AnyRequest& cmd) {
    if (m_self && m_self->m_open) m_self->m_tcpLcClient.Send(cmd);
}

void TcpLcMgr::SendHeartBeat() { SendCmdWaitingRequest(PVPHeartBeatCS{}); }

void TcpLcMgr::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    Messenger::AddListener(XwMacro::TCPLC_NETWORK_CMD, this, &TcpLcMgr::DispatchToListeners);
}

void TcpLcMgr::DispatchToListeners(const MsgNode& message) { Replies::Dispatch(message); }

void TcpLcMgr::Update() {
    // Listeners may close the connection or open another one. Messages that arrived before a loss are passed on before
    // it.
    for (int i = 0; i < MESSAGES_PER_FRAME && m_open; ++i) {
        const bool lost = m_tcpLcClient.IsLost();
        if (const auto message = m_tcpLcClient.Receive()) Tell(*message);
        else if (lost) {
            m_open = false;
            return Tell({.msgType = ProtocolId::E_TCL_LC_ERROR_444444});
        } else return;
    }
}

void TcpLcMgr::Destroyed() { m_tcpLcClient.Close(); }
