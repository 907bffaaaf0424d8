#include "UITextureShineAnimation.h"

#include "Engine.h"
#include "KitQuad.h"

XW_COMPONENT(UITextureShineAnimation)

void UITextureShineAnimation::Update() {
    const Ref<KitQuad> quad = Get<KitQuad>();
    if (!quad) return;
    m_time = std::fmod(m_time + Time::Delta(), 1.0f);  // a second for either
    quad->SetHue(360 * m_time);
    quad->SetShine(m_time);
}
