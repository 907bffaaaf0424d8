// Glides an object to a place below its parent. A new move replaces a running one; hiding the object ends it.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwMoveTowards : public Component {
public:
    using Finished = Callback<Object&>;
    // `speed` in units a second, `aSpeed` is by how much that grows each second. Shows the object.
    static void Create(const Ref<Object>& object, float speed, float aSpeed, Vec3 targetPos, Finished onFinished = {});

private:
    Routine Move(float speed, float aSpeed, Vec3 targetPos, Finished onFinished);

    XW_TEMPLATE(XwMoveTowards, Component)
};
