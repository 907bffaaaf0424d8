#include "XwHealing.h"

#include "XwCharacterEntity.h"

XwHealing XwHealing::Create(const XwCharacterProfHealingInfo& data, XwCharacterEntity& owner, int skillType) {
    XwHealing healing{data};
    if (healing.m_delayToDestroy == 0) healing.m_delayToDestroy = 2;
    healing.m_owner = owner;
    healing.m_belongSkillType = skillType;
    return healing;
}

XwHealing XwHealing::Create(const std::string& effectPath, float hp, float delayToShow, float delayToDestroy) {
    XwHealing healing;
    healing.m_effectPath = effectPath;
    healing.m_healingHp = hp;
    healing.m_delay = delayToShow;
    if (delayToDestroy > 0) healing.m_delayToDestroy = delayToDestroy;
    return healing;
}
