#include "KitBox.h"

#include "Engine.h"
#include "KitPanel.h"
#include "KitScroll.h"
#include "KitWidget.h"

XW_COMPONENT(KitTouched)
XW_COMPONENT(KitBox)

KitBox& KitBox::On(const Ref<Object>& object) { return object->GetOrAdd<KitBox>(); }

Rect KitBox::GetArea() const {
    if (area.width > 0) return {area.x - area.width / 2, area.y - area.height / 2, area.width, area.height};
    if (const Ref<KitWidget> widget = Get<KitWidget>()) return widget->GetRect();
    const Ref<KitPanel> panel = Get<KitPanel>();
    return panel ? panel->GetClipRect() : Rect();
}

void KitBox::SetArea(Vec2 center, Vec2 size) { area = {center.x, center.y, size.x, size.y}; }

bool KitBox::HasListener() const { return onClick || onPress || onDrag || onDrop || !click.name.empty(); }

template <class F>
void KitBox::NotifyComponents(F&& tell, bool asleepToo) {
    for (const Ref<KitTouched>& c : GetObject().GetAll<KitTouched>())
        if (c && (asleepToo || c->IsActiveAndEnabled())) Guard(*c, "touch", [&] { tell(*c); });
}

template <class F, class... A>
void KitBox::CallHandler(const F& handler, A&&... args) {
    const F copy = handler;  // the handler may replace itself
    if (copy) Guarded(GetObject().GetPath() + " touch", [&] { copy(GetObject(), std::forward<A>(args)...); });
}

void KitBox::Click() {
    NotifyComponents([](KitTouched& c) { c.Clicked(); });
    CallHandler(onClick);
    if (!IsAlive()) return;
    CallMethod(GetObject(), click);
    for (const auto& c : GetObject().GetComponents())
        if (const Method* own = click.name.empty() ? c->GetType().FindMethod("OnClick") : nullptr)
            return CallMethod(GetObject(), {own->name});
}

void KitBox::DoubleClick() {
    NotifyComponents([](KitTouched& c) { c.DoubleClicked(); });
    CallHandler(onDoubleClick);
}

void KitBox::Press(bool down) {
    if (const Ref<KitScroll> list = FindList()) list->Press(down);
    NotifyComponents([&](KitTouched& c) { c.Pressed(down); });
    CallHandler(onPress, down);
}

void KitBox::StartDrag(Vec2 way) {
    bool taken = false;
    NotifyComponents([&](KitTouched& c) { taken |= c.TakesDrags(); });
    m_scrolled = taken ? nullptr : FindList(way);
    if (m_scrolled) m_scrolled->StartDrag(this);
    NotifyComponents([](KitTouched& c) { c.DragStarted(); });
    CallHandler(onDragStart);
}

void KitBox::Drag(Vec2 delta) {
    if (m_scrolled && !dragScroll) std::exchange(m_scrolled, {})->EndDrag();
    if (m_scrolled) m_scrolled->Drag(delta);
    NotifyComponents([&](KitTouched& c) { c.Dragged(delta); });
    CallHandler(onDrag, delta);
}

void KitBox::EndDrag() {
    if (const Ref<KitScroll> list = std::exchange(m_scrolled, {})) list->EndDrag();
    NotifyComponents([](KitTouched& c) { c.DragEnded(); }, true);  // even if the object was hidden during the drag
    CallHandler(onDragEnd);
}

void KitBox::Drop(Object& dragged) {
    NotifyComponents([&](KitTouched& c) { c.Dropped(dragged); });
    CallHandler(onDrop, dragged);
}

// Finds the list that a drag in this direction scrolls. A horizontal list in a row of a vertical one leaves vertical
// drags to the outer list. If it is completely visible, it also leaves presses to it.
Ref<KitScroll> KitBox::FindList(Vec2 way) const {
    if (!dragScroll) return {};
    const Ref<KitScroll> nearest = m_list ? m_list : GetObject().GetAbove<KitScroll>();
    for (Ref<KitScroll> list = nearest; list;) {
        if (list->ScrollsInDirection(way)) return list;
        const Object* around = list->GetObject().GetParent();
        list = around ? around->GetAbove<KitScroll>() : nullptr;
    }
    return nearest;
}
