// Keeps an object of a window above an object of the world: names, health bars, floating texts.
#pragma once
#include "Component.h"

class KitFollow : public Component {
public:
    void SetTarget(const Ref<Object>& object, Vec3 above = {}) {  // world units
        m_target = object;
        m_above = above;
    }
    const Ref<Object>& GetTarget() const { return m_target; }
    void Follow();  // updates the position immediately

protected:
    void LateUpdate() override { Follow(); }

private:
    Ref<Object> m_target;
    Vec3 m_above;
    XW_TEMPLATE(KitFollow, Component)
};
