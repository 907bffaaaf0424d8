// A hit while its numbers are put together; only the sources of XwAttackCntx know it.
#pragma once
#include "BattleRules.h"
#include "XwAttackCntx.h"

struct XwAttackBuild {
    XwAttackCntx& cntx;
    XwBullet::Info& bullet;
    XwCharacterEntity &attacker, &target;
    const XwSkillInfo& move;
    int element;
    float power = 1;  // factor of the move's power
    float punch = 1;  // the same from UltimatePunch
    float guard = 1;  // factor of the target's guard

    // Abilities, in their order: XwAttackCntx_abilities.cpp
    void TargetInFire();
    void AttackerAbility();
    void Atmosphere();
    void TargetAbility();
    void ElectricAura();
    void FairyAura();
    void OwnElement();    // the attacker shares the move's element: m_stab
    void OtherElement();  // he doesn't: the power of the bullet
};
