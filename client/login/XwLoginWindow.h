// The login scene.
#pragma once
#include "login_server.h"

class XwLoginWindow {
public:
    static inline int64_t accountId = 0;  // as the login server told it; 0: nobody has logged in
    static inline rec::Maybe<ServerItem> m_currSelectedServerInfo;  // the game server that the player chose
    static inline bool m_staIsOldAccount = true;                    // the account existed before this login
};
