// What the login server has told: the player's account there, and the game servers. The login scene fills it in.
#pragma once
#include "login_server.h"

class LoginServer {
public:
    static std::string GetSeverNameById(int id);    // "Valley-12"; empty if it isn't in the list
    static std::string GetShortServerName(int id);  // "Valley"; id 0: the selected server

    // The login scene sets these anew, so they may outlive the session.
    static inline int64_t accountId = 0;  // 0 before the login
    static inline std::string accountName;
    static inline rec::List<ServerItem> m_staServerList;
    static inline rec::Maybe<ServerItem> m_currSelectedServerInfo;  // the selected game server
};
