// The creature that battles make: it also runs moves. A move that attacks fires bullets; others give statuses or heal.
#pragma once
#include "XwCharacterEntity.h"

class XwCommonRangeEntity : public XwCharacterEntity {
public:
    // Where a move of one kind begins; they wait and end with the creature back in its idle state.
    Routine DoActiveSkillAttack();
    Routine DoActiveSkillBuff();
    Routine DoActiveSkillHealing();

protected:
    void ActiveSkillStateEnter() override;
    void ActiveSkillStateExit() override;

private:
    // ---- One use of a move. `copy` is m_currSkillClone, which may be changed.
    XwSkillInfo& CopyMove();
    bool PreRealAttack(XwSkillInfo& copy);  // false: no attack this turn
    bool CanFireNow(const XwSkillInfo& move);
    void Prepare(XwSkillInfo& copy);
    void StoreAttack(XwSkillInfo& copy);
    void AimAtWhoHurtIt(int turn);
    bool SkillNeedAddBufferToSelf(const XwSkillInfo& move) const;
    void SkillShowTips(const XwSkillInfo& move);
    void ASBulletDestroyCallBack(XwBullet& bullet);
    void ASAttackFinished();

    // ---- Bullets
    struct Rounds {
        int count = 1;
        float hitFactor = 1, secondDamage = 1, secondPower = 1;
    };
    struct Gravity {
        bool counted = false, released = false;
    };
    void DoBulletProc(XwSkillInfo& copy);
    bool IsTriggedSpiritCapture();
    Rounds GetRounds(const XwSkillInfo& copy);
    float GetStrengthFactor(const XwSkillInfo& copy);
    void DoSoulMetronome(XwSkillInfo& copy);
    void DoGravity(XwBullet::Info& hit, Gravity& state);
    bool IgnoresStagesOf(const XwCharacterEntity& target) const;
    bool IsCritical(const XwCharacterEntity& target, int moveId, int stage);
    bool DoesHit(XwBullet::Info& hit, XwCharacterEntity& target, int entry);
    float CalcDamage(XwBullet::Info& hit, XwCharacterEntity& target);
    void Fire(const XwBullet::InfoPtr& hit, const XwCharacterEntity& target);
    static void RollStatuses(rec::List<XwCharacterProfBuffInfo>& list);

    // ---- What single moves and abilities do when it starts, after each round of hits, and after all of them
    void HandleSpeSkill(XwSkillInfo& copy);  // what follows, up to DoAbilityOnMove; not for healing moves: HealTargets
    void DoMoveEffect(XwSkillInfo& copy);    // move by move
    bool MakeEntries(XwSkillInfo& copy);
    int GetHitCount(const XwSkillInfo& copy);
    bool DragOut(const XwSkillInfo& copy);
    void DoAuras(XwSkillInfo& copy);
    void DoAbilityOnMove(XwSkillInfo& copy);
    void UseUpStockpile();
    void SwapStage(int stat, XwCharacterEntity& other);
    void AfterAttackDispose(XwSkillInfo& copy, bool hasHit);
    void DoAbilityAfterHit(const XwSkillInfo& copy, XwCharacterEntity& target, int ability);
    void DoLaunchAbilities(const XwSkillInfo& copy);

    // ---- Moves that fire nothing
    void GiveStatuses();
    void RaiseOneOfSeven();
    void PassAilment(const Creatures& targets);
    void HealTargets(const XwCharacterProfHealingInfo& plan);

    int64_t m_bulletGuid = 0;  // of this use of a move
    int m_openBullets = 0;     // on their way
    XwBullet::InfoPtr m_lastBullet;
    int m_stockpileDefence = 0, m_stockpileSpecDefense = 0;  // the stages that Stockpile has given
    float m_gravityUpDmg = 0;
    bool m_haveReleasedGravityUp = false;

    XW_TEMPLATE(XwCommonRangeEntity, XwCharacterEntity)
};
