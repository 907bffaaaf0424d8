// Wakes the interface when the world scene comes up, and starts the tutorials of the world once nothing else is on the
// screen.
#pragma once
#include "Component.h"

class XwCityManager : public Component {
protected:
    void Enabled() override;
    void Started() override;
    void Disabled() override;

private:
    void CheckTutorial();
    void CheckCityWeakTutorial();
    void CheckWeakTutorial() { FinishedWeakTutorialProc(true); }
    void FinishedTutorialMsgProc();
    void FinishedWeakTutorialProc(bool needCheckAgain);

    XW_TEMPLATE(XwCityManager, Component)
};
