#include "XwEyes.h"

#include "Engine.h"
#include "KitQuad.h"
#include "RandomStream.h"
#include "Utf.h"
#include "XwCharacterEntity.h"

XW_COMPONENT(XwEyes)
XW_COMPONENT(XwSleep)

void XwEyes::Begin(const std::string& picture) {
    m_figure = GetObject().GetBelow<KitQuad>(true);
    m_open = m_figure->GetTexture();
    m_shut = KitQuad::LoadAsset(Utf::Lower(picture) + "_shut");
    SetEnabled(m_shut != nullptr);
}

void XwEyes::Update() {
    static RandomStream dice(int(Time::Real() * 1000));  // cosmetic, so it doesn't use the battle's generator
    constexpr float BLINK_TIME = 0.12f, MIN_PAUSE = 2, MAX_PAUSE = 6;
    m_left -= Time::Delta();
    if (m_left <= 0) {
        m_isBlinking = !m_isBlinking;
        m_left = m_isBlinking ? BLINK_TIME : dice.Range(MIN_PAUSE, MAX_PAUSE);
    }
    if (const bool areShut = m_isAsleep || m_isBlinking; std::exchange(m_areShut, areShut) != areShut)
        m_figure->SetTexture(areShut ? m_shut : m_open);
}

void XwSleep::Show(bool isAsleep) {
    const auto creature = GetObject().GetAbove<XwCharacterEntity>();
    if (!creature) return;
    for (const auto& eyes : creature->GetObject().GetAllBelow<XwEyes>(true)) eyes->SetAsleep(isAsleep);
}
