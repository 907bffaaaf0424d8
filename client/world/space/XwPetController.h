// A creature in a VnSpace that follows a figure.
#pragma once
#include "Component.h"

class XwPetController : public Component {
public:
    // Null if there is no such creature.
    static Ref<XwPetController> Create(SpeciesId petId, const Ref<Object>& petPoint);

protected:
    void Update() override;

private:
    Ref<Object> m_followTarget;
    float m_waited = 0;  // seconds since the target moved too far away
    XW_TEMPLATE(XwPetController, Component)
};
