// The creature that battles make: it also runs moves. A move that attacks fires bullets; others give statuses or heal.
#pragma once
#include "XwCharacterEntity.h"

class XwCommonRangeEntity : public XwCharacterEntity {
public:
    // Where a move of one kind begins; they wait and end with the creature back in its idle state.
    Routine DoActiveSkillAttack();
    Routine DoActiveSkillBuff();
    Routine DoActiveSkillHealing();

    bool PreRealAttack(const SkillPtr& move);                 // false: no attack this turn
    XwBullet::InfoPtr DoBulletProc(bool& isTargetDead);       // the last one fired, or none
    void HandleSpeSkill(XwSkillInfo& copy);                   // what single moves do when they start
    void AfterAttackDispose(XwSkillInfo& copy, bool hasHit);  // what abilities do after a round of bullets

protected:
    void ActiveSkillStateEnter() override;

    XW_TEMPLATE(XwCommonRangeEntity, XwCharacterEntity)
};
