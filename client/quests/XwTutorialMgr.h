// Leads the player's finger.
#pragma once

class XwTutorialMgr {
public:
    static void CheckAndDoBattleEndTutorial();
};
