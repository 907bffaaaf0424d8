#include "UITextureShineAnimation.h"

#include "Engine.h"
#include "KitQuad.h"

XW_COMPONENT(UITextureShineAnimation)

constexpr int HUES = 12;  // each one needs a picture of its own

void UITextureShineAnimation::Update() {
    const auto quad = Get<KitQuad>();
    if (!quad) return;
    m_time += Time::Delta();
    m_time -= std::floor(m_time);
    quad->SetShine(m_time);
    quad->SetHue(std::floor(m_time * HUES) * 360 / HUES);
}

void UITextureShineAnimation::Disabled() {
    if (const auto quad = Get<KitQuad>()) {
        quad->SetShine(-1);
        quad->SetHue(0);
    }
}
