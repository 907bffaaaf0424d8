#include "KitFollow.h"

#include "KitCamera.h"

XW_COMPONENT(KitFollow)

void KitFollow::Follow() {
    if (!m_target || !GetObject().GetParent()) return;
    const Refs<KitCamera> cameras = KitCamera::All();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if ((*camera)->IsInWindow() || (*camera)->GetTarget() || !((*camera)->GetMask() >> m_target->GetLayer() & 1))
            continue;
        const Vec3 pixel = (*camera)->WorldToScreen(m_target->GetPosition() + m_above);
        if (pixel.z <= 0) return;  // behind the camera
        const Vec2 place = KitCamera::ScreenToObject(pixel.Flat(), *GetObject().GetParent());
        return GetObject().SetLocalPosition({place.x, place.y, GetObject().GetLocalPosition().z});
    }
}
