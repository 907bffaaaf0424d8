// Somebody in a place in space: goes where the arrow keys lead, else from one patrol to the next. Grass sways where he
// walks, and walls of air hold him up.
#pragma once
#include "Component.h"

class VnSpace;

class VnVisitor : public Component {
public:
    static Ref<VnVisitor> Create(const Ref<VnSpace>& place, const std::string& modelName, Vec3 at);
    void GoTo(Vec3 target) { m_target = target, m_isThere = false; }

protected:
    void Update() override;
    void ContactEnter(Component& other) override;

private:
    void Step(Vec3 to);
    void Look(Vec3 way);

    Ref<VnSpace> m_place;
    Vec3 m_target, m_before;
    bool m_isThere = true;
    float m_rest = 0;  // seconds before he goes on
    int m_walk = -1;   // the present movement of his sheet
    XW_TEMPLATE(VnVisitor, Component)
};
