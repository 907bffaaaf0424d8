// The stats of one creature at one level.
#pragma once
#include "RowPtr.h"

struct XwCharacterAbility {
    int m_hp = 0, m_physicalDmg = 0, m_magicalDmg = 0, m_physicalDef = 0, m_magicalDef = 0, m_speed = 0;
    float m_criticalRate = 0, m_criticalDmg = 0, m_dodge = 0, m_block = 0, m_weaknessAtkRate = 0, m_penetration = 0;
    int m_lv = 1, m_starLv = 1, m_qualityLv = 1;

    void SetData(const XwLocalEnemyInfo& enemy);  // for enemies, whose stats grow by a fixed amount per level
};

// Options for calculating a creature's stats.
struct AbilityOptions {
    bool isNextAwake = false;  // as if it had completed the next step of awakening
    bool isEnemy = false;      // uses the individual values and awakening of `enemy`, or none
    RowPtr<XwLocalEnemyInfo> enemy;
};
