// The stats of one creature at one level.
#pragma once
#include "RowPtr.h"

struct XwCharacterAbility {
    int m_hp = 0, m_physicalDmg = 0, m_magicalDmg = 0, m_physicalDef = 0, m_magicalDef = 0, m_speed = 0;
    float m_criticalRate = 0, m_criticalDmg = 0, m_dodge = 0, m_block = 0, m_weaknessAtkRate = 0, m_penetration = 0;
    int m_lv = 1, m_starLv = 1, m_qualityLv = 1;

    void SetData(const XwLocalEnemyInfo& enemy);  // stats that grow by a fixed step a level
};

// How a creature's stats are reckoned.
struct AbilityOptions {
    bool isNextAwake = false;  // as after the next step of awakening
    bool isEnemy = false;      // individual values and awakening come from its row, or are none
    RowPtr<XwLocalEnemyInfo> enemy;
};
