// The royal match, the UI "XwRoyalMatch".
#pragma once

class XwUIRoyalPvpWindow {
public:
    static inline bool v_IsSD = false;  // which of the two it opens
};
