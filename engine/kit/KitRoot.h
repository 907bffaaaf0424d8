// The root of a window: its units are scaled so that the camera below it shows 1280 x 720 of them, whatever the
// camera's size, and more on the longer side of screens that aren't 16:9. Windows stand far from the world and from
// each other; drawing and touch reckon from here.
#pragma once
#include "Component.h"

class KitRoot : public Component {
public:
    static constexpr uint8_t TRAITS = IS_ROOT;
    static constexpr int WIDTH = 1280, HEIGHT = 720;

    // A way on the screen, in interface units, as the children of an object see it.
    static Vec2 ToUnits(const Object* below, Vec2 way);
    // The upper right corner of what is seen of a window, from its middle: at least 640, 360.
    static Vec2 GetCorner(const Object& below);

protected:
    void Created() override;
    XW_TEMPLATE(KitRoot, Component)
};
