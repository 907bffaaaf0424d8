// The guides that only give hints.
#pragma once

class XwWeakTutorialMgr {
public:
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
};
