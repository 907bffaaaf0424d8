// All that the damage formula wants to know of one hit.
#pragma once
#include "XwBullet.h"

struct XwAttackCntx {
    int m_attackerLv = 1;
    float m_strength = 0;  // of the attacker, or his spirit, with all that changes it
    float m_skillPower = 0;
    float m_targetDef = 1;
    float m_stab = 1;  // for a move of the attacker's own element
    float m_criticalFactor = 1;
    float m_otherFactor = 1;
    bool m_isPursuit = false;
    SkillPtr m_attackSkillInfo;
    Ref<XwCharacterEntity> m_attackerEntity, m_targetEntity;

    // Abilities that have a part in it say so, and may change the power of the bullet.
    static XwAttackCntx Create(XwBullet::Info& bullet, XwCharacterEntity& target);
    // Those that go by how the elements meet, and may change that; `line` is what the hit then says.
    void AttackerOnElement(float& element, std::string& line);
    void TargetOnElement(float& element, std::string& line);
    // Those that change the damage itself, behind all shields.
    static int AbilitiesAtLast(XwCharacterEntity& attacker, XwCharacterEntity& target, const XwSkillInfo& move,
                               int damage);
};
