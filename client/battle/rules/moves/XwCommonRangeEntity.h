// The class of all creatures in a battle. It adds the use of moves: attacks fire bullets, other moves cause statuses or
// heal.
#pragma once
#include "XwCharacterEntity.h"

class XwCommonRangeEntity : public XwCharacterEntity {
public:
    // One routine for each kind of move. At the end of the move, the creature returns to its idle state.
    Routine DoActiveSkillAttack();
    Routine DoActiveSkillBuff();
    Routine DoActiveSkillHealing();

protected:
    void ActiveSkillStateEnter() override;
    void ActiveSkillStateExit() override;

private:
    // ---- One use of a move. `copy` is m_currSkillClone, which may be changed.
    XwSkillInfo& CopyMove();
    bool PreRealAttack(XwSkillInfo& copy);  // returns false if there is no attack in this turn
    bool CanFireNow(const XwSkillInfo& move);
    void Prepare(XwSkillInfo& copy);
    void StoreAttack(XwSkillInfo& copy);
    void AimAtLastAttacker(int turn);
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

    // ---- Effects of single moves and abilities when an attack starts, after each round of hits, and at the end
    // Calls the following functions up to DoAbilityOnMove. Healing moves use HealTargets instead.
    void HandleSpeSkill(XwSkillInfo& copy);
    void DoMoveEffect(XwSkillInfo& copy);  // effects of single moves
    bool RepeatBullets(XwSkillInfo& copy);
    int GetHitCount(const XwSkillInfo& copy);
    bool ForceTargetOut(const XwSkillInfo& copy);
    void DoAuras(XwSkillInfo& copy);
    void DoAbilityOnMove(XwSkillInfo& copy);
    void UseUpStockpile();
    void SwapStage(Stat stat, XwCharacterEntity& other);
    void AfterAttackDispose(XwSkillInfo& copy, bool hasHit);
    void DoAbilityAfterHit(const XwSkillInfo& copy, XwCharacterEntity& target, int ability);
    void DoLaunchAbilities(const XwSkillInfo& copy);

    // ---- Moves without bullets
    void GiveStatuses();
    void RaiseOneOfSeven();
    void PassAilment(const Creatures& targets);
    void HealTargets(const XwCharacterProfHealingInfo& plan);

    int64_t m_bulletGuid = 0;  // XwBullet::Info::m_guid of the current use of a move
    int m_openBullets = 0;     // bullets that haven't arrived yet
    XwBullet::InfoPtr m_lastBullet;
    int m_stockpileDefence = 0, m_stockpileSpecDefense = 0;  // stages gained by Stockpile
    float m_gravityUpDmg = 0;
    bool m_haveReleasedGravityUp = false;

    XW_TEMPLATE(XwCommonRangeEntity, XwCharacterEntity)
};
