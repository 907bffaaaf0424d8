// Tutorials that lead the player by the hand.
#pragma once

class XwTutorialMgr {
public:
    static void CheckAndDoCityTutorial();  // the first that may run in the world
    static void CheckAndDoBattleEndTutorial();
    static void CheckAndDoBattleStartTutorial(int levelId);  // the one that belongs to the start of this battle
    static inline bool m_isTutorialIdle = true;              // none that holds the player's hand is running
};
