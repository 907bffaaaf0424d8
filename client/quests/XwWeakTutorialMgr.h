// Tutorials that only hint.
#pragma once

class XwWeakTutorialMgr {
public:
    static void CheckAndDoCityTutorial();
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
};
