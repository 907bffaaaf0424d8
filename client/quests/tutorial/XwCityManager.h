// Shows the user interface when the scene of the world has loaded, and starts the tutorials of the world once nothing
// else is on the screen.
#pragma once
#include "Component.h"

class XwCityManager : public Component {
protected:
    void Created() override;
    void Enabled() override;
    void Started() override;

private:
    void CheckTutorial();
    void CheckCityWeakTutorial();
    void CheckWeakTutorial() { FinishedWeakTutorialProc(true); }
    void FinishedTutorialMsgProc(const XwTutorialInfo*);
    void FinishedWeakTutorialProc(bool needCheckAgain);

    XW_TEMPLATE(XwCityManager, Component)
};
