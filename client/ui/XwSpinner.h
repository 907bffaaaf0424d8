// Turns a ring of eight beads step by step, in real time: <Spinner at="0 40"/>.
#pragma once
#include "Engine.h"

class XwSpinner : public Component {
protected:
    void Update() override {
        GetObject().SetLocalAngles({0, 0, -45 * float(int64_t(Time::Real() * BEADS_PER_SECOND) % 8)});
    }

private:
    static constexpr int BEADS_PER_SECOND = 10;
    XW_TEMPLATE(XwSpinner, Component)
};
