// Keeps an object at an edge of the screen. Templates place it for 1280 x 720 units, but most screens show more.
#pragma once
#include "Component.h"

class KitEdge : public Component {
protected:
    void Enabled() override { Update(); }
    void Update() override;

private:
    int side = 4;  // numbered like pivots: 0 top left, 1 top ... 8 bottom right
    Vec2 m_moved;
    XW_TEMPLATE(KitEdge, Component, side)
};
