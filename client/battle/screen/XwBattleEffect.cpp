/*
 * Turns the picture to the camera and rescales it on enabling and in each late update, so that
 * distance and the parent's scale don't change its size on screen.
 */
#include "XwBattleEffect.h"

#include <numbers>

#include "KitCamera.h"
#include "XwMainCameraController.h"

XW_COMPONENT(XwBattleEffect)

void XwBattleEffect::Face() {
    constexpr float PIXELS_IN_VIEW = 180, PIXELS_IN_UNIT = 64;
    const auto& controller = XwMainCameraController::self;
    const Ref<KitCamera> camera = controller ? controller->m_mainCamera : Ref<KitCamera>();
    if (!camera) return;  // shown in a window, which has placed it
    Object& object = GetObject();
    const Object* parent = object.GetParent();
    const Frame& eye = camera->GetObject().GetWorld();
    // Half the view angle in radians: 60 degrees give tan(30°) = 0.577.
    const float half = std::tan(camera->GetFieldOfView() * std::numbers::pi_v<float> / 360);
    // At a depth of 10, that view is 2 * 0.577 * 10 = 11.5 units high, and the scale becomes 11.5
    // * 64 / 180 = 4.1.
    const float size = 2 * half * Dot(object.GetPosition() - eye.origin, eye.forward) * PIXELS_IN_UNIT / PIXELS_IN_VIEW;
    const float outer = parent ? parent->GetScale().y : 1;
    const bool mirrored = parent && Dot(parent->GetWorld().right, eye.right) < 0;
    object.SetAngles(camera->GetObject().GetAngles());
    // Dividing by the parent's scale cancels it, and a scale of 0 is left out. The negative x
    // mirrors the picture when the parent's right side points to the camera's left.
    if (outer != 0) object.SetLocalScale({(mirrored ? -size : size) / outer, size / outer, size / outer});
}
