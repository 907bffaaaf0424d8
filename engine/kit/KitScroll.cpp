#include "KitScroll.h"

#include "Engine.h"
#include "KitBounds.h"
#include "KitBox.h"
#include "KitCenterOnChild.h"
#include "KitPanel.h"
#include "KitRoot.h"
#include "KitSpring.h"
#include "Template.h"

XW_COMPONENT(KitScroll)
static const Templates::Tag s_scroll("Scroll", "KitPanel KitBox KitScroll");

namespace {
constexpr float FRICTION = 4, OVERSCROLL_FRICTION = 25;  // decay rates of the speed: within the content and beyond it
constexpr float MIN_SPEED = 30, MAX_SPEED = 6000;        // units per second
constexpr float SPRING_STRENGTH = 13;
}  // namespace

KitPanel& KitScroll::GetPanel() const {
    KitPanel& panel = GetObject().GetOrAdd<KitPanel>();
    if (panel.GetClip().width <= 0 && size.width > 0) panel.SetClip({0, 0, float(size.width), float(size.height)});
    return panel;
}

Rect KitScroll::GetContent() const {
    Rect all = GetBounds(GetObject());
    if (all.width < 0) return all;
    const auto m = float(margin);
    return {all.x - m, all.y - m, all.width + 2 * m, all.height + 2 * m};
}

// How far the view has to move to be within the content, or at its start. Content that fits is aligned at the upper
// left, or centred if `middle` is set.
Vec2 KitScroll::GetExcess(bool start) const {
    const Rect all = GetContent(), view = GetPanel().GetClipRect();
    if (all.width < 0) return {};
    if (start && (IsVertical() ? all.height : all.width) > ENDLESS) return GetPanel().GetClipOffset() * -1;
    const float left = all.x - view.x, right = left + all.width - view.width;
    const float low = all.y - view.y, top = low + all.height - view.height;
    if (middle && (IsVertical() ? all.height <= view.height : all.width <= view.width))
        return Along({(left + right) / 2, (low + top) / 2});
    return Along({start || right <= left || left > 0 ? left : std::min(right, 0.0f),
                  start || top <= low || top < 0 ? top : std::max(low, 0.0f)});
}

void KitScroll::MoveView(Vec2 way) {
    const Vec3 scale = GetObject().GetLocalScale();
    GetPanel().ScrollTo(GetObject().GetLocalPosition() - Vec3(way.x * scale.x, way.y * scale.y));
}

void KitScroll::Reveal(const Object& part) {
    const Rect room = GetBounds(part), view = GetPanel().GetClipRect();
    if (room.width < 0) return;
    const Vec3 low = GetObject().ToLocal(part.ToWorld({room.x, room.y})),
               high = GetObject().ToLocal(part.ToWorld({room.x + room.width, room.y + room.height}));
    const auto beyond = [](float from, float to, float begin, float end) {
        return from < begin ? from - begin : std::max(0.0f, to - end);
    };
    KitSpring::Stop(GetObject());
    m_speed = {};
    MoveView(Along(
        {beyond(low.x, high.x, view.x, view.x + view.width), beyond(low.y, high.y, view.y, view.y + view.height)}));
}

void KitScroll::ResetPosition() {
    KitSpring::Stop(GetObject());
    m_speed = {};
    MoveView(GetExcess(true));
}

void KitScroll::Fit() {
    if (!IsEnabled() || m_dragging || GetObject().Get<KitSpring>()) return;
    if (const Ref<KitCenterOnChild> pages = GetPages(); pages && pages->GetCenteredObject()) return;
    MoveView(GetExcess(m_atStart && GetPanel().GetClipOffset() == m_offset));
    RememberPosition();
}

void KitScroll::RememberPosition() {
    m_content = GetContent();
    m_offset = GetPanel().GetClipOffset();
    m_atStart = GetExcess(true).Length() < 0.5f;
}

void KitScroll::SpringBack() {
    const Vec2 way = GetExcess(false);
    if (way == Vec2()) return;
    const Vec3 scale = GetObject().GetLocalScale();
    KitSpring::Start(GetObject(), GetObject().GetLocalPosition() - Vec3(way.x * scale.x, way.y * scale.y),
                     SPRING_STRENGTH);
}

float KitScroll::GetShare() const {
    const Rect all = GetContent(), view = GetPanel().GetClipRect();
    const float whole = IsVertical() ? all.height : all.width, seen = IsVertical() ? view.height : view.width;
    return whole > seen ? seen / whole : 1;
}

float KitScroll::GetProgress() const {
    const Rect all = GetContent(), view = GetPanel().GetClipRect();
    const float hidden = IsVertical() ? all.height - view.height : all.width - view.width;
    const float passed = IsVertical() ? all.y + all.height - view.y - view.height : view.x - all.x;
    return hidden > 0 ? Clamp01(passed / hidden) : 0;
}

bool KitScroll::IsAtEnd() const { return GetShare() == 1 || GetProgress() > 0.98f; }

void KitScroll::SetProgress(float progress) {
    const Rect all = GetContent(), view = GetPanel().GetClipRect();
    const float hidden = std::max(0.0f, IsVertical() ? all.height - view.height : all.width - view.width);
    const float way = Clamp01(progress) * hidden;
    const Vec2 start = GetExcess(true);
    KitSpring::Stop(GetObject());
    m_speed = {};
    MoveView(IsVertical() ? Vec2{0, start.y - way} : Vec2{start.x + way, 0});
}

// A press stops a moving list. If no drag follows, it then completes its movement.
void KitScroll::Press(bool down) {
    if (!IsActiveAndEnabled()) return;
    if (down) {
        m_wasPulled = bool(GetObject().Get<KitSpring>());
        m_speed = {};
        KitSpring::Stop(GetObject());
    } else if (!m_dragging && std::exchange(m_wasPulled, false)) {
        Settle();
    }
}

void KitScroll::StartDrag(const Ref<KitBox>& by) {
    if (!IsActiveAndEnabled() || m_dragging) return;
    m_dragging = true;
    m_by = by;
    m_speed = m_moved = {};
    KitSpring::Stop(GetObject());  // the press may have stopped a nested list instead
    if (const auto handler = onDragStart) Guard(*this, "onDragStart", handler);
}

void KitScroll::Drag(Vec2 delta) {
    if (!m_dragging || !IsActiveAndEnabled()) return;
    Vec2 way = Along(KitRoot::ToUnits(GetObject().GetParent(), delta));
    const Rect all = GetContent(), view = GetPanel().GetClipRect();
    const Vec2 excess = GetExcess(false);
    // A list that is completely visible doesn't move. Beyond its ends, a list moves less than the finger.
    way.x *= all.width <= view.width ? 0 : excess.x == 0 ? 1 : 0.4f;
    way.y *= all.height <= view.height ? 0 : excess.y == 0 ? 1 : 0.4f;
    m_moved = m_moved + way;
    GetPanel().ScrollTo(GetObject().GetLocalPosition() + way);
}

void KitScroll::EndDrag() {
    if (!m_dragging) return;
    m_dragging = false;
    m_wasPulled = false;
    const float seconds = Time::UnscaledDelta();
    if (seconds > 0) m_speed = (m_speed + m_moved * (1 / seconds)) * (m_moved == Vec2() ? 1.0f : 0.5f);
    if (const float speed = m_speed.Length(); speed > MAX_SPEED) m_speed = m_speed * (MAX_SPEED / speed);
    Settle();
    if (const auto handler = onDragEnd) Guard(*this, "onDragEnd", handler);
}

Ref<KitCenterOnChild> KitScroll::GetPages() const {
    const Ref<KitCenterOnChild> pages = GetObject().GetBelow<KitCenterOnChild>();
    return pages && pages->GetObject().GetAbove<KitScroll>() == this ? pages : nullptr;  // not those of a nested list
}

void KitScroll::Settle() {
    const Ref<KitCenterOnChild> pages = GetPages();
    if (!pages) return m_speed.Length() < MIN_SPEED ? SpringBack() : void();
    pages->CenterNearest(m_speed * (1 / FRICTION));
    m_speed = {};
}

void KitScroll::Update() {
    const float seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    if (m_dragging) {
        m_speed = (m_speed + m_moved * (1 / seconds)) * 0.5f;
        m_moved = {};
        if (!m_by) EndDrag();  // the dragged entry was destroyed
        return;
    }
    if (m_speed == Vec2()) {
        // The position is adjusted only here, and not for an empty list: a list that is being refilled, or that waits
        // for a reply, keeps its position.
        const Rect content = GetContent();
        if (content.width < 0) return;
        if (!(m_content == content)) Fit();
        else if (!(m_offset == GetPanel().GetClipOffset())) RememberPosition();
        return;
    }
    const float friction = GetExcess(false) == Vec2() ? FRICTION : OVERSCROLL_FRICTION;
    const float left = std::exp(-friction * seconds);
    GetPanel().ScrollTo(GetObject().GetLocalPosition() + m_speed * ((1 - left) / friction));
    m_speed = m_speed * left;
    if (m_speed.Length() >= MIN_SPEED) return;
    m_speed = {};
    SpringBack();
}
