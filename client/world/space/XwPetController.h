// A creature that stands beside a figure in space and comes after it.
#pragma once
#include "Component.h"

class XwPetController : public Component {
public:
    static Ref<XwPetController> Create(int petId, const Ref<Object>& petPoint);  // none: there is no such creature

protected:
    void Update() override;

private:
    Ref<Object> m_followTarget;
    float m_waited = 0;  // seconds since the target went too far
    XW_TEMPLATE(XwPetController, Component)
};
