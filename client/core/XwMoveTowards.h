// Moves an object to a position relative to its parent. A new move replaces the current one; hiding the object stops
// it.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwMoveTowards : public Component {
public:
    using Finished = Callback<Object&>;
    // `speed` is in units per second; `aSpeed` is added to it every second. Activates the object.
    static void Create(const Ref<Object>& object, float speed, float aSpeed, Vec3 targetPos, Finished onFinished = {});

private:
    Routine Move(float speed, float aSpeed, Vec3 targetPos, Finished onFinished);

    XW_TEMPLATE(XwMoveTowards, Component)
};
