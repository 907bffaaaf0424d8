// Draws a panel or any other object to a place. A panel that clips scrolls there: its region stays on the screen.
#pragma once
#include <functional>

#include "Component.h"

class KitSpring : public Component {
public:
    // A new one replaces the old. Strengths go from 8, gentle, to 1300, at once. Stop it before you place the object.
    static Ref<KitSpring> Start(const Ref<Object>& object, Vec3 to, float strength = 13);
    static void Stop(const Ref<Object>& object);
    std::function<void()> onFinished;

protected:
    void Update() override;

private:
    Vec3 m_to;
    float m_strength = 13;
    XW_TEMPLATE(KitSpring, Component)
};
