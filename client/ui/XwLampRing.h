// A light that moves around a ring of positions, slows down and stops at one of them. Meanwhile, the screen is locked.
//
//     <XwLampRing ref="m_lamps" rounds="2"/> ... <Sprite ref="lamps" .../>        one for each position
//     m_lamps->Run(index, Callback(this, &XwDepTreasureWin::ShowPrizes));
#pragma once
#include <functional>

#include "Callback.h"
#include "Component.h"

class XwLampRing : public Component {
public:
    void Run(int target, Callback<> stopped);  // full rounds, then on to the target
    void Set(int place);
    int GetPlace() const { return m_place; }
    std::function<bool(int)> m_isClosed;  // positions to skip

protected:
    void Disabled() override;

private:
    Routine Go(int steps);
    int Next(int place) const;

    int m_place = 0;
    Callback<> m_stopped;
    Refs<Object> lamps;
    // Number of full rounds; number of last steps, each of which takes `brake` seconds more than the one before.
    int rounds = 2, slow = 8;
    float brake = 0.03f;
    XW_TEMPLATE(XwLampRing, Component, lamps, rounds, slow, brake)
};
