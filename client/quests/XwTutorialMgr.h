// The guides that take the player by the hand.
#pragma once

class XwTutorialMgr {
public:
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
};
