#include "KitButton.h"

#include "Engine.h"
#include "KitLabel.h"
#include "KitSprite.h"
#include "Template.h"

XW_COMPONENT(KitButton)
static const Templates::Tag s_button("Button", "KitSprite KitBox KitButton");

void KitButton::SetUIButtonUsable(const Ref<Object>& button, bool usable) {
    if (!button) return;
    if (const Ref<KitSprite> sprite = button->GetBelow<KitSprite>(true)) sprite->SetGray(!usable);
    if (const Ref<KitLabel> label = button->GetBelow<KitLabel>(true)) label->SetGradient(usable);
    if (const Ref<KitBox> box = button->Get<KitBox>()) box->SetEnabled(usable);
}

void KitButton::SetNormalSprite(const std::string& name) {
    if (const Ref<KitSprite> sprite = Get<KitSprite>()) sprite->SetSpriteName(name);
}

void KitButton::Pressed(bool pressed) {
    if (pressed == m_pressed) return;
    m_pressed = pressed;
    const Ref<KitWidget> widget = Get<KitWidget>();
    Object& object = GetObject();
    if (pressed) {
        m_scale = object.GetLocalScale();
        if (widget) m_color = widget->GetColor();
    }
    if (!dontScale) object.SetLocalScale(pressed ? m_scale * 0.95f : m_scale);
    if (!dontAutoChangeColor && widget) widget->SetColor(pressed ? m_color * Color{0.85f, 0.85f, 0.85f, 1} : m_color);
}

void KitButton::Clicked() {
    if (playSound && !sound.empty()) playSound(sound);
}
