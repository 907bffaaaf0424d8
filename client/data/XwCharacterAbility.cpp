#include "XwCharacterAbility.h"

#include "enemy_tables.h"
#include "stat_tables.h"

void XwCharacterAbility::SetData(const XwLocalEnemyInfo& enemy) {
    m_lv = enemy.m_lv;
    if (!enemy.m_abilityInfo) return;
    const XwLocalAbilityInfo& base = *enemy.m_abilityInfo;
    const auto grown = [&](auto start, float increase) { return float(m_lv - 1) * increase + float(start); };
    m_hp = int(grown(base.m_hp, base.m_hpInc));
    m_physicalDmg = int(grown(base.m_physicalDmg, base.m_physicalDmgInc));
    m_magicalDmg = int(grown(base.m_magicalDmg, base.m_magicalDmgInc));
    m_physicalDef = int(grown(base.m_physicalDef, base.m_physicalDefInc));
    m_magicalDef = int(grown(base.m_magicalDef, base.m_magicalDefInc));
    m_speed = int(grown(base.m_speed, base.m_speedInc));
    m_criticalRate = grown(base.m_criticalRate, base.m_criticalRateInc);
    m_criticalDmg = grown(base.m_criticalDmg, base.m_criticalDmgInc);
    m_dodge = grown(base.m_dodge, base.m_dodgeInc);
    m_block = grown(base.m_block, base.m_blockInc);
    m_weaknessAtkRate = grown(base.m_weaknessAtk, base.m_weaknessAtkInc);
    m_penetration = grown(base.m_penetration, base.m_penetrationInc);
}
