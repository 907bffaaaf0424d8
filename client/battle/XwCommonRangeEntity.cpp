#include "XwCommonRangeEntity.h"

XW_COMPONENT(XwCommonRangeEntity)

void XwCommonRangeEntity::ActiveSkillStateEnter() {
    XwCharacterEntity::ActiveSkillStateEnter();
    if (!m_currUseSkillInfo) return;
    switch (m_currUseSkillInfo->m_eEffectType) {
        case XwSkillInfo::EffectType::E_BUFF:
        case XwSkillInfo::EffectType::E_DEBUFF: StartRoutine(&XwCommonRangeEntity::DoActiveSkillBuff); break;
        case XwSkillInfo::EffectType::E_HEALING: StartRoutine(&XwCommonRangeEntity::DoActiveSkillHealing); break;
        default: StartRoutine(&XwCommonRangeEntity::DoActiveSkillAttack);
    }
}
