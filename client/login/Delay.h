// A step of the opening: some time after its object is shown it calls the step's line and creature.
#pragma once
#include "Component.h"

class Delay : public Component {
protected:
    void Started() override;

private:
    void Step();
    void Tell();

    float delayTime = 1;        // seconds
    bool isFirstLogin = false;  // only then anything happens
    int Index = 0;              // 6 is the last
    XW_TEMPLATE(Delay, Component, delayTime, isFirstLogin, Index)
};
