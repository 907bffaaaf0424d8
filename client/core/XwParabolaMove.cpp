#include "XwParabolaMove.h"

#include "KitMotion.h"

void XwParabolaMove::Create(const Ref<Object>& object, Vec3 srcPos, Vec3 destPos, float speed, float hight) {
    // Halfway between the target and the origin, which is the middle of the battlefield.
    const Vec3 top(destPos.x / 2, hight, destPos.z / 2);
    KitMotion::Path(object, {srcPos, top, destPos}, speed > 0 ? 1 / speed : 1, Ease::Linear, true);
}
