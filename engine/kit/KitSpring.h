// Moves an object gradually to a position. A clipping panel scrolls there: its clip area stays in place on the screen.
#pragma once
#include <functional>

#include "Component.h"

class KitSpring : public Component {
public:
    // Replaces a running one. Strengths range from 8 (slow) to 1300 (immediate). Call Stop before you set the position.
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
