#include "XwMoveTowards.h"

#include "Engine.h"

XW_COMPONENT(XwMoveTowards)

void XwMoveTowards::Create(const Ref<Object>& object, float speed, float aSpeed, Vec3 targetPos, Finished onFinished) {
    if (!object) return;
    object->SetActive(true);
    XwMoveTowards& mover = object->GetOrAdd<XwMoveTowards>();
    mover.StopRoutines();
    mover.StartRoutine(&XwMoveTowards::Move, speed, aSpeed, targetPos, std::move(onFinished));
}

Routine XwMoveTowards::Move(float speed, float aSpeed, Vec3 targetPos, Finished onFinished) {
    for (float elapsed = 0; !(GetObject().GetLocalPosition() == targetPos); elapsed += Time::Delta()) {
        const float step = Time::Delta() * (speed + aSpeed * elapsed);
        GetObject().SetLocalPosition(MoveTowards(GetObject().GetLocalPosition(), targetPos, step));
        co_await NextFrame();
    }
    onFinished(GetObject());
}
