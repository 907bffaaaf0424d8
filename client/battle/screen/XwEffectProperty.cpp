#include "XwEffectProperty.h"

#include "Engine.h"
#include "Log.h"
#include "Template.h"

static void Show(const XwEffectProperty::List& list, int direction, int skillId, bool preEffect) {
    for (const XwEffectProperty& effect : list)
        if (effect.m_belongSkillId == skillId &&
            (effect.m_direction == direction || effect.m_direction == XwEffectProperty::E_COMMON))
            SetActive(effect.m_instance, effect.m_isPreActions == preEffect);
}
void XwEffectProperty::ActiveEffListLeft(const List& list, int skillId, bool preEffect) {
    Show(list, E_LEFT, skillId, preEffect);
}
void XwEffectProperty::ActiveEffListRight(const List& list, int skillId, bool preEffect) {
    Show(list, E_RIGHT, skillId, preEffect);
}

void XwEffectProperty::UnactiveEffList(const List& list) {
    for (const XwEffectProperty& effect : list) SetActive(effect.m_instance, false);
}
void XwEffectProperty::UnactiveEffList(const List& list, int skillId) {
    for (const XwEffectProperty& effect : list)
        if (effect.m_belongSkillId == skillId) SetActive(effect.m_instance, false);
}

bool XwEffectProperty::SkillHaveActiveEffect(const List& list, int skillId) {
    return std::any_of(list.begin(), list.end(),
                       [&](const XwEffectProperty& effect) { return effect.m_belongSkillId == skillId; });
}

Ref<Object> XwEffectProperty::CreateEffect(const Ref<Object>& parent, const std::string& path) {
    const Ref<Object> effect = Make(path, parent);
    if (!effect) Log::Error("特效不存在: effPath=" + path);
    else {
        effect->SetLocalPosition({});
        effect->SetLocalScale(1);
    }
    return effect;
}
