// A light that runs round a ring of places, slows down and stops on one of them. Nothing can be touched meanwhile.
//
//     <XwLampRing ref="m_lamps" rounds="2"/> ... <Sprite ref="lamps" .../>        one for each place
//     m_lamps->Run(index, Callback(this, &XwDepTreasureWin::ShowPrizes));
#pragma once
#include <functional>

#include "Callback.h"
#include "Component.h"

class XwLampRing : public Component {
public:
    void Run(int target, Callback<> stopped);  // full rounds, and on to the target
    void Set(int place);
    int GetPlace() const { return m_place; }
    std::function<bool(int)> m_isClosed;  // such places are jumped over

protected:
    void Disabled() override;

private:
    Routine Go(int steps);
    int Next(int place) const;

    int m_place = 0;
    Callback<> m_stopped;
    Refs<Object> lamps;
    int rounds = 2, slow = 8;  // the last steps, each of which takes `brake` seconds more than the one before
    float brake = 0.03f;
    XW_TEMPLATE(XwLampRing, Component, lamps, rounds, slow, brake)
};
