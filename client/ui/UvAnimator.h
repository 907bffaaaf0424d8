// Frame animation in the world: a quad shows the cells of its sprite sheet one after another, from the top left.
//     <Quad texture="World/windmill_sails" size="5 5"><UvAnimator fps="3" tileX="3"/></Quad>
#pragma once
#include "Component.h"

class UvAnimator : public Component {
protected:
    void Created() override { Update(); }
    void Update() override;

private:
    float fps = 10;
    int tileX = 24, tileY = 1;  // columns and rows
    double m_time = 0;
    XW_TEMPLATE(UvAnimator, Component, fps, tileX, tileY)
};
