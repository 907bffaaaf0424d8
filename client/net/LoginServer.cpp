#include "LoginServer.h"

std::string LoginServer::GetSeverNameById(int id) {
    for (const ServerItem& server : m_staServerList)
        if (server.srvId == id) return server.srvName;
    return "";
}

std::string LoginServer::GetShortServerName(int id) {
    const std::string name = GetSeverNameById(id || !m_currSelectedServerInfo ? id : m_currSelectedServerInfo->srvId);
    return name.substr(0, name.find('-'));
}
