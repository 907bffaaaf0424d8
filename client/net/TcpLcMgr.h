// The persistent connection for live fights. The reply to a match request contains host, port and token:
//
//     TcpLcMgr::LuanchTcpLC(match.host, match.port, match.token);
//     OnFightMessage(&XwMatchWindow::OnTeams);                                             // see OnReply.h
//     OnFightMessage(ProtocolId::E_TCL_LC_ERROR_444444, &XwBattleManager::OnConnectionLost); // once, not after a close
#pragma once
#include <memory>
#include <string>

#include "AnyRequest.h"
#include "Component.h"
#include "TcpLcClient.h"

class Transfer;

class TcpLcMgr : public Component {
public:
    // Replaces the current connection and logs in with the token: by PVPLoginCS if `style` is 0, otherwise by
    // PVPOtherLoginCS. On a friend's server, `ip` is ignored: fights are always on the server's own machine.
    static void LuanchTcpLC(const std::string& ip, int port, const std::string& token, int style = 0);
    static void CloseNetwork();
    // Shows no waiting window, despite its name. No-op without a connection.
    static void SendCmdWaitingRequest(const AnyRequest& cmd);
    static const TcpSocket* GetSocket() { return m_self ? &m_self->m_tcpLcClient.GetSocket() : nullptr; }

    static inline Ref<TcpLcMgr> m_self;

protected:
    void Created() override;
    void Update() override;  // passes on at most three messages
    void Destroyed() override;

private:
    void Open(const std::string& host, int port, const AnyRequest& login);
    void SendHeartBeat();
    void DispatchToListeners(const MsgNode& message);

    TcpLcClient m_tcpLcClient;
    std::shared_ptr<Transfer> m_search;  // for the address of a friend's server
    bool m_open = false;                 // from Open() until the connection is lost or closed

    XW_TEMPLATE(TcpLcMgr, Component)
};
