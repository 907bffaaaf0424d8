#include "SceneView.h"

#include <numbers>

#include "Engine.h"
#include "KitBounds.h"
#include "KitCenterOnChild.h"
#include "KitPanel.h"
#include "KitRoot.h"
#include "KitScroll.h"
#include "KitWidget.h"

XW_COMPONENT(KitVisual)

namespace {
bool Has(const Component& c, uint8_t what) { return c.GetType().hooks & what; }

// A camera's position and orientation, without its scale.
Frame Unscaled(const Frame& f) {
    const auto axis = [](Vec3 v, Vec3 otherwise) { return v.Length() > 0 ? v.Normalized() : otherwise; };
    const Vec3 right = axis(f.right, {1, 0, 0}), up = axis(f.up, {0, 1, 0});
    return {right, up, Cross(right, up), f.origin};
}
}  // namespace

SceneView::SceneView(const KitCamera& camera)
    : m_camera(camera), m_window(camera.IsInWindow()), m_pixels(camera.GetPixels()) {
    m_half = camera.GetScale();
    if (!m_window) {
        m_view = Unscaled(camera.GetObject().GetWorld());
        return;
    }
    const Object& root = *camera.GetWindowRoot();
    Frame frame;
    for (const Object* o = &camera.GetObject(); o != &root; o = o->GetParent())
        frame = Frame::Make(o->GetLocalPosition(), o->GetLocalAngles(), o->GetLocalScale()) * frame;
    m_view = Unscaled(Frame::Make({}, root.GetLocalAngles(), root.GetLocalScale()) * frame);
}

SceneView::SceneView(const KitCamera& camera, What what) : SceneView(camera) {
    m_what = what;
    if (m_window) Walk(*camera.GetWindowRoot(), {}, {});
    else if (camera.IsAlone()) {
        const Object* top = &camera.GetObject();
        while (top->GetParent()) top = top->GetParent();
        Walk(*top, {}, {});
    } else {
        for (const Object* root : Engine::GetRoots()) Walk(*root, {}, {});
    }
    std::stable_sort(m_items.begin(), m_items.end(),
                     [](const SceneItem& a, const SceneItem& b) { return a.key < b.key; });
}

Vec3 SceneView::GetOrigin() const { return m_window ? m_camera.GetWindowRoot()->GetPosition() : Vec3(); }

Space3D::Camera SceneView::GetSpace() const {
    const float half = m_pixels.height / 2 / m_half;
    return {.frame = m_view,
            .fieldOfView = std::atan(half) * 360 / std::numbers::pi_v<float>,
            .orthoSize = HasPerspective() ? 0 : half,
            .pixels = m_pixels};
}

void SceneView::Walk(const Object& object, const Frame& outer, const Panel& outerPanel) {
    if (!object.IsActive()) return;
    const bool isRoot = m_window && &object == m_camera.GetWindowRoot().get();
    const Vec3 position = isRoot ? Vec3() : object.GetLocalPosition();
    const Frame frame =
        m_window ? outer * Frame::Make(position, object.GetLocalAngles(), object.GetLocalScale()) : object.GetWorld();
    Panel panel = outerPanel;
    const bool seen = m_window || (m_camera.GetMask() >> object.GetLayer() & 1);
    int widgetDepth = 0;
    const float distance = Dot(frame.origin - m_view.origin, m_view.forward);
    for (const auto& c : object.GetComponents()) {
        if (Has(*c, IS_ROOT) && !m_window) return;  // windows have their own cameras
        if (!c->IsActiveAndEnabled()) continue;
        if (Has(*c, IS_PANEL)) {
            const auto& own = static_cast<const KitPanel&>(*c);
            const int depth = std::max(own.GetDepth(), outerPanel.depth);  // a list is drawn above its window
            panel = {outerPanel.alpha * own.GetAlpha(),
                     outerPanel.clip,
                     depth,
                     ++m_panels,
                     own.GetOrder(),
                     distance,
                     outerPanel.fade};
            if (own.IsClipping()) {
                panel.clip = ClipPixels(frame, own.GetClipRect(), outerPanel.clip);
                if (m_what == Drawn && m_window) panel.fade = GetFade(frame, own);
            }
        }
        if (Has(*c, IS_WIDGET)) widgetDepth = static_cast<const KitWidget&>(*c).GetDepth();
    }
    for (const auto& c : object.GetComponents()) {
        if (!seen || !Has(*c, m_what) || !c->IsActiveAndEnabled()) continue;
        if (m_what == Touchable && Cross(frame.right, frame.up).Length() == 0) continue;  // has no size
        const auto* visual = Has(*c, IS_WIDGET | IS_BOX) ? nullptr : dynamic_cast<const KitVisual*>(c.get());
        const int order = visual ? visual->GetOrder() : panel.order;
        const float far = visual || HasPerspective() ? distance : panel.distance;
        m_items.push_back({c.get(),
                           frame,
                           panel.alpha,
                           panel.clip,
                           {order, panel.depth, -far, panel.index, widgetDepth, m_index},
                           panel.fade});
    }
    ++m_index;
    for (const Object* child : object.GetChildren()) Walk(*child, frame, panel);
}

Vec3 SceneView::ToPixels(Vec3 point) const {
    const Vec3 to = point - m_view.origin;
    const float distance = Dot(to, m_view.forward);
    const float scale = HasPerspective() ? m_half / std::max(distance, 0.001f) : m_half;
    return {m_pixels.x + m_pixels.width / 2 + Dot(to, m_view.right) * scale,
            m_pixels.y + m_pixels.height / 2 + Dot(to, m_view.up) * scale, distance};
}

Vec3 SceneView::FromPixels(Vec2 pixel, float distance) const {
    const float scale = HasPerspective() ? distance / m_half : 1 / m_half;
    return m_view * Vec3((pixel.x - m_pixels.x - m_pixels.width / 2) * scale,
                         (pixel.y - m_pixels.y - m_pixels.height / 2) * scale, distance);
}

Vec2 SceneView::ToItem(const SceneItem& item, Vec2 pixel) const {
    const Vec3 normal = Cross(item.frame.right, item.frame.up).Normalized();
    const Vec3 from = HasPerspective() ? m_view.origin : FromPixels(pixel, 0);
    const Vec3 direction = HasPerspective() ? (FromPixels(pixel, 1) - from).Normalized() : m_view.forward;
    const float slope = Dot(direction, normal);
    const Vec3 hit = slope == 0 ? from : from + direction * (Dot(item.frame.origin - from, normal) / slope);
    return item.frame.Inverse(hit).Flat();
}

Rect SceneView::ClipPixels(const Frame& frame, Rect r, Rect outer) const {
    const Vec3 a = ToPixels(frame * Vec3(r.x, r.y)), b = ToPixels(frame * Vec3(r.x + r.width, r.y + r.height));
    float left = std::min(a.x, b.x), right = std::max(a.x, b.x), low = std::min(a.y, b.y), high = std::max(a.y, b.y);
    if (outer.width >= 0) {
        left = std::max(left, outer.x);
        right = std::min(right, outer.x + outer.width);
        low = std::max(low, outer.y);
        high = std::min(high, outer.y + outer.height);
    }
    return {left, low, std::max(0.0f, right - left), std::max(0.0f, high - low)};
}

// Only lists fade out. Pages and maps have sharp edges, because players don't read on beyond these.
Fade SceneView::GetFade(const Frame& frame, const KitPanel& panel) const {
    const Object& object = panel.GetObject();
    const Ref<KitScroll> list = object.Get<KitScroll>();
    if (!list || (list->IsHorizontal() && list->IsVertical()) || object.GetBelow<KitCenterOnChild>()) return {};
    constexpr float MAX_FADE = 20;  // units
    const Rect all = GetBounds(object), view = panel.GetClipRect();
    const float pixels = frame.right.Length() * m_half;
    const auto soft = [&](float hidden) { return std::clamp(hidden, 0.0f, MAX_FADE) * pixels; };
    if (list->IsHorizontal())
        return {.left = soft(view.x - all.x), .right = soft(all.x + all.width - view.x - view.width)};
    return {.low = soft(view.y - all.y), .high = soft(all.y + all.height - view.y - view.height)};
}
