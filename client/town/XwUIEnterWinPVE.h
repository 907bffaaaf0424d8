// The entry window of the challenges against the game, the UI "XwEnterWinPVE".
#pragma once
#include "XwEntryWindow.h"

class XwUIEnterWinPVE : public XwEntryWindow {
public:
    static void F_PanelMoveTo(enEnterWinStyle card) { m_MoveType = card; }
    static inline enEnterWinStyle m_MoveType = enEnterWinStyle::None;  // the card that it shows first

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnTower();
    void ShowWaiting();
    XW_TEMPLATE(XwUIEnterWinPVE, XwEntryWindow)
};
