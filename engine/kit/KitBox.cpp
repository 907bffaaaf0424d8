#include "KitBox.h"

#include "Engine.h"
#include "KitButton.h"
#include "KitWidget.h"
#include "Log.h"

XW_COMPONENT(KitBox)

KitBox& KitBox::On(const Ref<Object>& object) { return object->GetOrAdd<KitBox>(); }

Rect KitBox::GetArea() const {
    if (area.width > 0) return {area.x - area.width / 2, area.y - area.height / 2, area.width, area.height};
    const Ref<KitWidget> widget = Get<KitWidget>();
    return widget ? widget->GetRect() : Rect();
}

void KitBox::SetArea(Vec2 center, Vec2 size) { area = {center.x, center.y, size.x, size.y}; }

bool KitBox::HasListener() const { return onClick || onPress || onDrag || onDrop || !click.empty(); }

void KitBox::Click() {
    Object& self = GetObject();
    if (const Ref<KitButton> button = Get<KitButton>()) button->Clicked();
    const Handler handler = onClick;  // it may set another one
    if (handler) Guarded(self.GetPath() + " click", [&] { handler(self); });
    const std::string& name = click.empty() ? "OnClick" : click;
    for (Object* o = &self; o && IsAlive(); o = click.empty() ? nullptr : o->GetParent())
        for (const auto& c : o->GetComponents())
            if (const Method* method = c->GetType().FindMethod(name)) {
                Component& target = *c;
                Guard(target, name.c_str(), [&] { (*method)(target, self); });
                return;
            }
    if (!click.empty()) Log::Error(self.GetPath() + ": nobody above has " + click);
}

void KitBox::Press(bool down) {
    if (const Ref<KitButton> button = Get<KitButton>()) button->ShowPressed(down);
    const auto handler = onPress;
    if (handler) Guarded(GetObject().GetPath() + " press", [&] { handler(GetObject(), down); });
}
