// The balance battle.
#pragma once

class XwJdlsWindow {
public:
    static void CreatWindow();  // or the offer to buy an entry
};
