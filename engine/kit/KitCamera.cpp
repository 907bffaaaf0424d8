#include "KitCamera.h"

#include "Engine.h"
#include "KitPanel.h"
#include "KitRoot.h"
#include "SceneView.h"
#include "Screen.h"
#include "Template.h"

XW_COMPONENT(KitCamera)
XW_COMPONENT(KitPanel)
XW_COMPONENT(KitRoot)
static const Templates::Tag s_panel("Panel", "KitPanel"), s_camera("Camera", "KitCamera");

Rect KitPanel::GetClipRect() const {
    return {clip.x + offset.x - clip.width / 2, clip.y + offset.y - clip.height / 2, clip.width, clip.height};
}

void KitPanel::ScrollTo(Vec3 localPosition) {
    Object& object = GetObject();
    const Vec3 way = localPosition - object.GetLocalPosition(), scale = object.GetLocalScale();
    object.SetLocalPosition(localPosition);
    offset = offset - Vec2{scale.x == 0 ? 0 : way.x / scale.x, scale.y == 0 ? 0 : way.y / scale.y};
}

Vec2 KitRoot::ToUnits(const Object* below, Vec2 way) {
    Frame frame;
    for (const Object* o = below; o && !FindComponent(const_cast<Object&>(*o), Own()); o = o->GetParent())
        frame = Frame::Make({}, o->GetLocalAngles(), o->GetLocalScale()) * frame;
    return frame.Inverse(way).Flat();
}

Vec2 KitRoot::GetCorner(const Object& below) {
    const Ref<KitCamera> camera = below.GetAbove<KitCamera>();
    if (!camera) return {WIDTH / 2, HEIGHT / 2};
    const Rect shown = camera->GetPixels();
    return Vec2{shown.width, shown.height} * (0.5f / Screen::GetUnit());
}

void KitRoot::Created() {
    const Ref<KitCamera> camera = GetObject().GetBelow<KitCamera>(true);
    if (camera && camera->GetOrthoSize() > 0) GetObject().SetLocalScale(2 * camera->GetOrthoSize() / HEIGHT);
}

static Refs<KitCamera> s_created;  // searching the scene for cameras several times a frame would be slow

void KitCamera::Created() {
    s_created.push_back(this);
    SetDepth(depth);
}

void KitCamera::SetDepth(int newDepth) {
    static uint64_t sets = 0;
    depth = newDepth;
    m_setAt = ++sets;
}

Rect KitCamera::GetPixels() const {
    const Size screen = m_target ? m_target->GetSize() : Screen::GetSize();
    Rect pixels{viewport.x * float(screen.width), viewport.y * float(screen.height),
                viewport.width * float(screen.width), viewport.height * float(screen.height)};
    if (aspect <= 0) return pixels;
    constexpr float WIDER = 1.35f, HIGHER = 4 / 3.f;  // full-screen pictures cover 4:3 to 12:5
    const float width = std::min(pixels.width, std::round(pixels.height * aspect * WIDER));
    const float height = std::min(pixels.height, std::round(pixels.width / aspect * HIGHER));
    return {pixels.x + std::floor((pixels.width - width) / 2), pixels.y + std::floor((pixels.height - height) / 2),
            width, height};
}

void KitCamera::SetTarget(ImagePtr target) { m_target = std::move(target); }

float KitCamera::GetScale() const {
    const Rect shown = GetPixels();
    const float half = (aspect > 0 ? std::min(shown.height, shown.width / aspect) : shown.height) / 2;
    if (ortho <= 0) return half / std::tan(fieldOfView * 3.14159265f / 360);
    return pixels > 0 ? std::max(1.0f, std::round(half / (ortho * float(pixels)))) * float(pixels) : half / ortho;
}

Vec2 KitCamera::GetHalfView() const {
    const Rect shown = GetPixels();
    return Vec2{shown.width, shown.height} * (0.5f / GetScale());
}

Ref<Object> KitCamera::GetWindowRoot() const {
    const Ref<KitRoot> root = GetObject().GetAbove<KitRoot>();
    return root ? Ref<Object>(root) : Ref<Object>();
}

Refs<KitCamera> KitCamera::All() {
    std::erase_if(s_created, [](const auto& camera) { return !camera; });
    Refs<KitCamera> cameras;
    for (const auto& camera : s_created)
        if (camera->IsActiveAndEnabled()) cameras.push_back(camera);
    std::sort(cameras.begin(), cameras.end(), [](const auto& a, const auto& b) {
        return std::pair(a->depth, a->m_setAt) < std::pair(b->depth, b->m_setAt);
    });
    return cameras;
}

// SceneView uses positions relative to the root for the camera of a window.
Vec3 KitCamera::WorldToScreen(Vec3 point) const {
    const SceneView view(*this);
    return view.ToPixels(point - view.GetOrigin());
}
Vec3 KitCamera::ScreenToWorld(Vec3 point) const {
    const SceneView view(*this);
    return view.FromPixels(point.Flat(), point.z) + view.GetOrigin();
}
Vec3 KitCamera::WorldToViewport(Vec3 point) const {
    const Vec3 screen = WorldToScreen(point);
    const Rect pixels = GetPixels();
    return {(screen.x - pixels.x) / pixels.width, (screen.y - pixels.y) / pixels.height, screen.z};
}
Vec2 KitCamera::ScreenToObject(Vec2 pixel, const Object& object) {
    const Ref<KitRoot> root = object.GetAbove<KitRoot>();
    const Ref<KitCamera> camera = root ? root->GetObject().GetBelow<KitCamera>(true) : Ref<KitCamera>();
    if (!camera) return {};
    // Relative to the root, as in SceneView: windows are far from the world's origin, where floats are imprecise.
    Frame frame;
    for (const Object* o = &object; o != &root->GetObject(); o = o->GetParent())
        frame = Frame::Make(o->GetLocalPosition(), o->GetLocalAngles(), o->GetLocalScale()) * frame;
    frame = Frame::Make({}, root->GetObject().GetLocalAngles(), root->GetObject().GetLocalScale()) * frame;
    return frame.Inverse(SceneView(*camera).FromPixels(pixel, 0)).Flat();
}

KitCamera::Ray KitCamera::GetRay(Vec2 screenPoint) const {
    const Vec3 from = ScreenToWorld({screenPoint.x, screenPoint.y, 0});
    return {from, (ScreenToWorld({screenPoint.x, screenPoint.y, 1}) - from).Normalized()};
}
