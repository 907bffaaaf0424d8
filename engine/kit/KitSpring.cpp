#include "KitSpring.h"

#include "Engine.h"
#include "KitPanel.h"

XW_COMPONENT(KitSpring)

Ref<KitSpring> KitSpring::Start(const Ref<Object>& object, Vec3 to, float strength) {
    if (!object) return {};
    Stop(object);
    KitSpring& spring = object->Add<KitSpring>();
    spring.m_to = to;
    spring.m_strength = strength;
    return spring;
}

void KitSpring::Stop(const Ref<Object>& object) {
    if (object) Object::Remove(object->Get<KitSpring>());
}

void KitSpring::Update() {
    constexpr float NEAR = 0.1f;  // units; the remaining distance isn't visible
    Object& object = GetObject();
    const Vec3 at = object.GetLocalPosition();
    Vec3 next = at + (m_to - at) * (1 - std::exp(-m_strength * Time::UnscaledDelta()));
    const bool there = Distance(next, m_to) < NEAR;
    if (there) next = m_to;
    const Ref<KitPanel> panel = Get<KitPanel>();
    if (panel && panel->IsClipping()) panel->ScrollTo(next);
    else object.SetLocalPosition(next);
    if (!there) return;
    const auto handler = onFinished;
    Object::Remove(this);
    if (handler) Guard(*this, "onFinished", handler);
}
