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
    float power = 1;  // factor for the move's power
    float punch = 1;  // the same, from the ability UltimatePunch
    float guard = 1;  // factor for the target's physical defence

    // Effects of abilities, in the order in which they apply: XwAttackCntx_abilities.cpp
    void TargetInFire();
    void AttackerAbility();
    void Atmosphere();
    void TargetAbility();
    void ElectricAura();
    void FairyAura();
    void OwnElement();    // if the move has an element of the attacker: sets m_stab
    void OtherElement();  // if it doesn't: changes the power of the bullet
};
