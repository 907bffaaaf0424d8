// The screen of a battle.
#pragma once
#include "Component.h"

class XwBattleUICtrl : public Component {
public:
    static void InterruptNetworkProc();  // tells the server about a battle that was left early

    XW_TEMPLATE(XwBattleUICtrl, Component)
};
