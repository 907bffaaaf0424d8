// Moves an object along an arc to a world position, in 1 / speed seconds. The object turns in the direction of flight.
#pragma once
#include "Object.h"

class XwParabolaMove {
public:
    static void Create(const Ref<Object>& object, Vec3 srcPos, Vec3 destPos, float speed, float hight = 2);
};
