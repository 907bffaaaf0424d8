#include "XwUIFlash.h"

#include "Engine.h"
#include "KitSprite.h"
#include "Template.h"

XW_COMPONENT(XwUIFlash)

float XwUIFlash::Play(const std::string& first, int rounds) {
    const Ref<KitSprite> sprite = Get<KitSprite>();
    sprite->SetSpriteName(m_first = first);
    const KitAtlas* atlas = sprite->GetAtlas();
    for (m_pictures = 1; atlas && atlas->Has(first + "_" + std::to_string(m_pictures));) ++m_pictures;
    m_since = 0;
    m_left = float(rounds * m_pictures) / float(m_Times);
    return m_left;
}

void XwUIFlash::Update() {
    if (m_left <= 0) return;
    m_since += Time::Delta();
    m_left -= Time::Delta();
    const int picture = int(m_since * float(m_Times)) % m_pictures;
    Get<KitSprite>()->SetSpriteName(picture ? m_first + "_" + std::to_string(picture) : m_first);
}
