// Keeps something of a window over an object of the world: names, health, texts that rise.
#pragma once
#include "Component.h"

class KitFollow : public Component {
public:
    void SetTarget(const Ref<Object>& object, Vec3 above = {}) { m_target = object, m_above = above; }  // world units
    const Ref<Object>& GetTarget() const { return m_target; }
    void Follow();  // at once

protected:
    void LateUpdate() override { Follow(); }

private:
    Ref<Object> m_target;
    Vec3 m_above;
    XW_TEMPLATE(KitFollow, Component)
};
