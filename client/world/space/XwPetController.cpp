#include "XwPetController.h"

#include "Engine.h"
#include "XwAvatarMgr.h"
#include "XwTagLayer.h"

XW_COMPONENT(XwPetController)

constexpr float NEAR = 0.6f, FAR = 2, LOST = 8;        // units
constexpr float DELAY = 0.3f, SPEED = 2.5f, FAST = 8;  // seconds; units per second
constexpr float ARRIVED = 0.01f;

Ref<XwPetController> XwPetController::Create(SpeciesId petId, const Ref<Object>& petPoint) {
    const Ref<Object> figure = petPoint ? XwAvatarMgr::CreateAvatarWithEffects(petId) : Ref<Object>();
    if (!figure) return {};
    SetLayer(figure, XwTagLayer::Layer_Pet);
    figure->SetTag(XwTagLayer::PetTag);
    figure->SetPosition(petPoint->GetPosition());
    XwPetController& pet = figure->Add<XwPetController>();
    pet.m_followTarget = petPoint;
    return &pet;
}

void XwPetController::Update() {
    if (!m_followTarget) return;
    const Vec3 target = m_followTarget->GetPosition(), own = GetObject().GetPosition();
    const float way = Distance(own, target);
    if (way > LOST) {
        GetObject().SetPosition(target);
        m_waited = 0;
    } else if (m_waited <= 0 ? way > NEAR : way > ARRIVED) {
        m_waited += Time::Delta();
        if (m_waited < DELAY) return;
        GetObject().SetPosition(MoveTowards(own, target, Time::Delta() * (way > FAR ? FAST : SPEED)));
    } else {
        m_waited = 0;
    }
}
