// Clay things that stand in the world or in a room.
#pragma once
#include "Clay.h"
#include "Sets.h"

struct Thing {
    const char* name;
    int width, height;  // size of the picture before the empty borders are cut off
    std::function<void(Clay&)> shape;
    float turn = 0, tilt = 0.4f;
    float shadow = -1;  // half width; -1: depends on the width of the thing, 0: no shadow
    float scale = 1;    // for things that are drawn smaller in their recipe than they are
};

// Cuts off empty borders and adds an oval shadow, shifted a little to the right. The foot of the thing is 3 pixels
// above the lower edge.
Picture Shadowed(const Picture&, float half = -1);

Picture Drawn(const Thing&);
void AddThings(Set&, std::span<const Thing>);  // to the folder World

// An item that lies in the world until players pick it up.
void AddFound(Set&, const std::string& item, const Clay&);

std::function<float(Vec)> Grain(float step);  // relief of vertical boards
