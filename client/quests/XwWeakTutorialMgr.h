// Tutorials that only hint.
#pragma once

class XwWeakTutorialMgr {
public:
    static void CheckAndDoCityTutorial();
};
