// Flies an object through the air to a place in the world, in 1 / speed seconds.
#pragma once
#include "Component.h"

class XwParabolaMove : public Component {
public:
    static void Create(const Ref<Object>& object, Vec3 srcPos, Vec3 destPos, float speed, float hight = 2);

    XW_TEMPLATE(XwParabolaMove, Component)
};
