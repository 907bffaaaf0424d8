// The root of a window. Its scale depends on the window's camera, which therefore always shows 1280 x 720 units, and
// more on the longer side of screens that aren't 16:9. Windows are far from the world and from each other; for drawing
// and touches, positions are relative to the root.
#pragma once
#include "Component.h"

class KitRoot : public Component {
public:
    static constexpr uint8_t TRAITS = IS_ROOT;
    static constexpr int WIDTH = 1280, HEIGHT = 720;

    // Converts a distance on the screen from interface units to the units of an object's children.
    static Vec2 ToUnits(const Object* below, Vec2 way);
    // The upper right corner of the visible area of a window, relative to its centre: at least 640, 360.
    static Vec2 GetCorner(const Object& below);

protected:
    void Created() override;
    XW_TEMPLATE(KitRoot, Component)
};
