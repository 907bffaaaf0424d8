// A figure in a VnSpace. The arrow keys move it; otherwise it walks from one patrol area to the next. Grass sways where
// it walks, and invisible walls stop it.
#pragma once
#include "Component.h"

class VnSpace;

class VnVisitor : public Component {
public:
    static Ref<VnVisitor> Create(const Ref<VnSpace>& place, const std::string& modelName, Vec3 at);
    void GoTo(Vec3 target) {
        m_target = target;
        m_isThere = false;
    }

protected:
    void Update() override;
    void ContactEnter(Component& other) override;

private:
    void Step(Vec3 to);
    void Look(Vec3 way);

    Ref<VnSpace> m_place;
    Vec3 m_target, m_before;
    bool m_isThere = true;
    float m_rest = 0;  // seconds until it walks on
    int m_walk = -1;   // current animation of the sprite sheet; -1 if none
    XW_TEMPLATE(VnVisitor, Component)
};
