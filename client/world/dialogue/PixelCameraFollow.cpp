#include "PixelCameraFollow.h"

#include "CameraMgr.h"
#include "Engine.h"

XW_COMPONENT(PixelCameraFollow)
XW_COMPONENT(PixelCameraMove)

static Vec3 Between(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }

void PixelCameraFollow::F_FollowEntity(const Ref<Object>& targetObj, Callback<> arrived) {
    const auto eye = CameraMgr::SharedInstance();
    if (!eye || !targetObj) return arrived();
    if (!m_Instance) m_Instance = &eye->GetObject().Add<PixelCameraFollow>();
    m_Instance->m_TargetObj = targetObj;
    m_Instance->m_Callback = std::move(arrived);
}

void PixelCameraFollow::F_SetState(bool isOpen) {
    if (m_Instance && !isOpen) Object::Remove(std::exchange(m_Instance, {}));
}

void PixelCameraFollow::LateUpdate() {
    // Approach per second; distance in tiles that counts as arrived.
    constexpr float APPROACH_RATE = 1.2f, ARRIVAL_DISTANCE = 0.5f;
    if (!m_TargetObj) return;
    const Vec3 target = PixelCameraMove::F_GetMovePos(m_TargetObj->GetPosition());
    const Vec3 at = Between(GetObject().GetPosition(), target, 1 - std::exp(-APPROACH_RATE * Time::Delta()));
    CameraMgr::SharedInstance()->LookAt(at);
    if ((target - at).Flat().Length() <= ARRIVAL_DISTANCE) std::exchange(m_Callback, {})();
}

Vec3 PixelCameraMove::F_GetMovePos(Vec3 pos) { return CameraMgr::SharedInstance()->GetPlaceOnMap(pos); }

Ref<PixelCameraMove> PixelCameraMove::F_Move(Vec3 targetPos, float spentTime, Callback<> arrived) {
    const auto eye = CameraMgr::SharedInstance();
    if (!eye) {
        arrived();
        return nullptr;
    }
    auto& mover = eye->GetObject().Add<PixelCameraMove>();
    mover.StartRoutine(&PixelCameraMove::Go, F_GetMovePos(targetPos), spentTime, arrived);
    return &mover;
}

Routine PixelCameraMove::Go(Vec3 target, float seconds, Callback<> arrived) {
    const Vec3 start = GetObject().GetPosition();
    const double begin = Time::Game();
    for (float share = 0; share < 1;) {
        co_await NextFrame();
        share = seconds > 0 ? std::min(1.0f, float(Time::Game() - begin) / seconds) : 1;
        CameraMgr::SharedInstance()->LookAt(Between(start, target, share));
    }
    arrived();
    Object::Remove(this);
}
