// Things of clay that stand in the world or in a room.
#pragma once
#include "Clay.h"
#include "Sets.h"

struct Thing {
    const char* name;
    int width, height;  // room for it
    std::function<void(Clay&)> shape;
    float turn = 0, tilt = 0.4f;
    float shadow = -1;  // half width; -1 by the thing's own, 0 none
    float scale = 1;    // of what is far greater than its kind
};

// Cuts off what is empty and lays an oval shadow below, a little to the right; the thing stands 3 above the lower edge.
Picture Shadowed(const Picture&, float half = -1);

Picture Drawn(const Thing&);
void AddThings(Set&, std::span<const Thing>);  // to the folder World

// An item, as it lies in the world until somebody gathers it.
void AddFound(Set&, const std::string& item, const Clay&);

std::function<float(Vec)> Grain(float step);  // a relief: boards that stand
