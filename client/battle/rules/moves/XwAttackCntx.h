// The input of the damage formula for one hit.
#pragma once
#include "XwBullet.h"

struct XwAttackCntx {
    int m_attackerLv = 1;
    float m_strength = 0;  // attack or special attack of the attacker, with all modifiers
    float m_skillPower = 0;
    float m_targetDef = 1;
    float m_stab = 1;  // factor for moves of the attacker's own element
    float m_criticalFactor = 1;
    float m_otherFactor = 1;
    bool m_isPursuit = false;
    SkillPtr m_attackSkillInfo;
    Ref<XwCharacterEntity> m_attackerEntity, m_targetEntity;

    // Prints the lines of abilities that take effect. They may also change the power of the bullet.
    static XwAttackCntx Create(XwBullet::Info& bullet, XwCharacterEntity& target);
    // Abilities that depend on the element factor and may change it. `line` receives the text key of a report line for
    // the hit, with {0} for the attacker and {1} for the target.
    void ApplyAttackerElementAbility(float& element, std::string& line);
    void ApplyTargetElementAbility(float& element, std::string& line);
    // Abilities of the target that change the damage before shields and field effects. Returns the new damage.
    static int ApplyTargetAbility(const XwBullet::Info& hit, XwCharacterEntity& target, int damage);
    // Abilities that change the damage after shields and field effects. Returns the new damage.
    static int ApplyFinalAbilities(XwCharacterEntity& attacker, XwCharacterEntity& target, const XwSkillInfo& move,
                                   int damage);
};
