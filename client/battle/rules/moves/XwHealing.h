// The effect of a healing move on its target, sent as E_BT_HEALING_ONCE.
#pragma once
#include "Ref.h"
#include "XwSkillInfo.h"
#include "battle_profile.h"

struct XwHealing : XwCharacterProfHealingInfo {
    Ref<XwCharacterEntity> m_owner;
    int m_belongSkillType = XwSkillInfo::SkillType::E_SUPER_SKILL;

    static XwHealing Create(const XwCharacterProfHealingInfo& data, XwCharacterEntity& owner, int skillType);
    static XwHealing Create(const std::string& effectPath, float hp, float delayToShow, float delayToDestroy = 2);
};
