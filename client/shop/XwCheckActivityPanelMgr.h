// The queue of offers and activities that open by themselves after the login, one when the other is closed.
#pragma once

class XwCheckActivityPanelMgr {
public:
    static void OpenNextActivityPanel();
};
