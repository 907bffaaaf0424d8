#include "XwFloatingText.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitRoot.h"
#include "KitSprite.h"
#include "Template.h"
#include "XwMainCameraController.h"

XW_COMPONENT(XwFloatingText)
XW_COMPONENT(XwSpeDmgFloatingText)

using Made = Ref<XwFloatingText>;

Made XwFloatingText::Create(const std::string& pattern, const Ref<Object>& parent, Vec3 worldPos, float flyingTime) {
    const auto& stage = XwMainCameraController::self;
    const bool onStage = stage && !(parent && parent->GetAbove<KitRoot>());
    const Ref<Object> made = Make("FloatingTexts/" + pattern, onStage ? stage->m_texts : parent);
    if (!made) return {};
    if (onStage)
        made->SetLocalPosition(
            KitCamera::ScreenToObject(stage->m_mainCamera->WorldToScreen(worldPos).Flat(), *stage->m_texts));
    else made->SetPosition(worldPos);
    const Made text = made->Get<XwFloatingText>();
    text->m_flyingTime = flyingTime;
    return text;
}

void XwFloatingText::SetText(const std::string& text, int font) {
    m_textLabel->SetText(text);
    m_textLabel->SetFontSize(font);
}
void XwFloatingText::SetPicture(const std::string& sprite) {
    m_textSprite->SetSpriteName(sprite);
    m_textSprite->MakePixelPerfect();
}

static Vec3 Below(const Ref<Object>& parent, Vec3 pos) { return parent ? parent->ToWorld(pos) : pos; }

Made XwFloatingText::CreateFloatingText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                        float flyingTime) {
    const Made made = Create("testFloatingText", parent, pos, flyingTime);
    if (made) made->SetText(text, 48);
    return made;
}
Made XwFloatingText::CreateNormalAttackText(const Ref<Object>& parent, const std::string& text, Vec3 pos,
                                            float flyingTime) {
    const Made made = Create("NormalAttackText", parent, pos, flyingTime);
    if (made) made->SetText(text, 48);
    return made;
}
Made XwFloatingText::CreateHealingText(const Ref<Object>& parent, const std::string& text, Vec3 pos, float flyingTime) {
    const Made made = Create("HealingText", parent, pos, flyingTime);
    if (made) made->SetText(text, 48);
    return made;
}
Made XwFloatingText::CreateUiText(const Ref<Object>& parent, const std::string& text, Vec3 pos, float flyingTime,
                                  Color color) {
    const Made made = Create("testFloatingText", parent, Below(parent, pos), flyingTime);
    if (!made) return {};
    made->SetText(text, 40);
    if (color.a == 1) made->m_textLabel->SetColor(color);
    return made;
}
Made XwFloatingText::CreateBattleStateText(const Ref<Object>& parent, const std::string& sprite, Vec3 pos,
                                           float flyingTime) {
    const Made made = Create("BattleStateText", parent, Below(parent, pos), flyingTime);
    if (made) made->SetPicture(sprite);
    return made;
}
Made XwFloatingText::CreateBattleStateValueText(const Ref<Object>& parent, int sprite, const std::string& value,
                                                Vec3 pos, float flyingTime, int color) {
    constexpr const char* NAMES[] = {"Orange", "Red", "Green", "Purple", "Gray"};
    if (color < Orange || color > Gray) return {};
    const Made made =
        Create("BattleStateValueText(" + std::string(NAMES[color]) + ")", parent, Below(parent, pos), flyingTime);
    if (!made) return {};
    made->SetPicture(std::to_string(sprite));
    made->m_textLabel->SetText(value);
    return made;
}
Made XwFloatingText::CreateAttackModeText(const Ref<Object>& parent, const std::string& sprite, Vec3 pos) {
    const Made made = Create("AttackModeText", parent, Below(parent, pos), XwFloatingText().m_flyingTime);
    if (made) made->SetPicture(sprite);
    return made;
}

Ref<XwSpeDmgFloatingText> XwSpeDmgFloatingText::Create(const Ref<Object>& parent, const std::string& sprite,
                                                       const std::string& damage, const std::string& value, Vec3 pos,
                                                       float flyingTime) {
    const Made made = XwFloatingText::Create("AbsorbsDamage", parent, Below(parent, pos), flyingTime);
    if (!made) return {};
    const auto text = made->Get<XwSpeDmgFloatingText>();
    text->SetPicture(sprite);
    text->m_textLabel->SetText(damage);
    text->m_buffValueLabel->SetText(value);
    return text;
}

void XwFloatingText::Update() {
    constexpr float FRAMES = 60, MAX_SCALE = 1.1f, GROWTH_PER_SECOND = 0.018f * FRAMES,
                    FADING_PER_SECOND = 0.01f * FRAMES, STILL_SECONDS = 0.5f, UNITS_PER_STEP = 100;
    if (Time::GetScale() == 0) return;
    const float seconds = Time::Delta() / Time::GetScale();
    m_elapsedTime += seconds;
    Object& object = GetObject();
    object.SetLocalScale(std::min(MAX_SCALE, 1 + GROWTH_PER_SECOND * m_elapsedTime));
    if (m_elapsedTime > STILL_SECONDS) {
        m_floatSpeed += m_aSpeed * FRAMES * seconds;
        if (m_needFlying)
            object.SetLocalPosition(object.GetLocalPosition() + Vec3(0, seconds * m_floatSpeed * UNITS_PER_STEP));
        m_alpha -= FADING_PER_SECOND * seconds;
        for (const auto& widget : object.GetAllBelow<KitWidget>()) widget->SetAlpha(Clamp01(m_alpha));
    }
    if (m_elapsedTime >= m_flyingTime) Destroy(object);
}
