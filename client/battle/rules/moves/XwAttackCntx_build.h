// The working state of XwAttackCntx::Create; private to the sources of XwAttackCntx.
#pragma once
#include "BattleRules.h"
#include "XwAttackCntx.h"

struct XwAttackBuild {
    XwAttackCntx& cntx;
    XwBullet::Info& bullet;
    XwCharacterEntity &attacker, &target;
    const XwSkillInfo& move;
    int element;
    float power = 1;       // factor for the move's power
    float punchPower = 1;  // the same, from the ability UltimatePunch
    float defence = 1;     // factor for the target's physical defence

    // Effects of abilities, in the order in which they apply: XwAttackCntx_abilities.cpp
    void TargetFireAbility();
    void AttackerAbility();
    void Atmosphere();
    void TargetAbility();
    void ElectricAura();
    void FairyAura();
    void SameElement();       // if the move has an element of the attacker: sets m_stab
    void DifferentElement();  // if it doesn't: changes the power of the bullet
};
