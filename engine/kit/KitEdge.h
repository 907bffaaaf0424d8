// Keeps what stands at an edge of 1280 x 720 units at the edge of the real screen, which may show more.
#pragma once
#include "Component.h"

class KitEdge : public Component {
protected:
    void Enabled() override { Update(); }
    void Update() override;

private:
    int side = 4;  // as pivots count: 0 top left, 1 top ... 8 bottom right
    Vec2 m_moved;
    XW_TEMPLATE(KitEdge, Component, side)
};
