// The windows that greet the player, one after the other.
#pragma once

class XwCheckActivityPanelMgr {
public:
    static void OpenNextActivityPanel();
};
