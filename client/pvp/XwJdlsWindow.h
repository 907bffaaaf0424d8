// The balance battle.
#pragma once

class XwJdlsWindow {
public:
    static inline bool m_iSJdlsBattle = false;  // one is under way
    static void CreatWindow();                  // or the offer to buy an entry
};
