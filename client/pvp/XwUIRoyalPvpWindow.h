// The hall of the royal match, everybody against everybody, the UI "XwRoyalMatch"; and of its variant that lasts until
// one alone is left.
#pragma once

class XwUIRoyalPvpWindow {
public:
    static inline bool v_IsSD = false;  // which of the two it opens
    static inline int m_level = 0;      // the player's rank there; 0 before the first reply
};
