// A step of the opening animation: some time after its object appears, it shows the step's line and creature.
#pragma once
#include "Component.h"

class Delay : public Component {
protected:
    void Started() override;

private:
    void Step();
    void BroadcastStep();

    float delayTime = 1;        // seconds
    bool isFirstLogin = false;  // if false, nothing happens
    int Index = 0;              // number of the step, 1 to 6
    XW_TEMPLATE(Delay, Component, delayTime, isFirstLogin, Index)
};
