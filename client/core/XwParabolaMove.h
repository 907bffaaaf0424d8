// Flies an object through the air to a place in the world, in 1 / speed seconds; it looks ahead on its way.
#pragma once
#include "Object.h"

class XwParabolaMove {
public:
    static void Create(const Ref<Object>& object, Vec3 srcPos, Vec3 destPos, float speed, float hight = 2);
};
