// The entry window of the challenges against the game, the UI "XwEnterWinPVE".
#pragma once
#include "XwEntryWindow.h"

class XwUIEnterWinPVE : public XwEntryWindow {
protected:
    void Created() override;
    void Enabled() override;

private:
    void OnTower();
    void ShowWaiting();
    XW_TEMPLATE(XwUIEnterWinPVE, XwEntryWindow)
};
