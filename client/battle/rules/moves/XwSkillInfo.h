// A creature's move, or the copy of it that is made for a single use and may be changed. Copies are deep.
#pragma once
#include <algorithm>

#include "CheckedPtr.h"
#include "Enum.h"
#include "Ref.h"
#include "RowPtr.h"
#include "battle_profile.h"

class XwCharacterEntity;
class XwSkillInfo;
using SkillPtr = CheckedPtr<XwSkillInfo>;

class XwSkillInfo : public XwCharacterProfSkillInfo {
public:
    // clang-format off
    XW_ENUM(SkillType,  // values of m_eSkillType
        E_ACTIVE_SKILL, E_NORMAL_ATTACK, E_CRITICAL_ATTACK, E_NORMAL_SKILL, E_SUPER_SKILL, E_COMBINATION_SKILL,
        E_PASSIVE_SKILL, E_FOR_DEFAULT_EFFECT_ONLY = 999, E_MAX);
    XW_ENUM(SkillType1, E_NORMAL_SKILL, E_Z_SKILL, E_MAX);  // values of m_skillType
    XW_ENUM(EffectType,
        E_PYSICAL_ATTACK = 1, E_PYSICAL_BUFF_ATTACK, E_PYSICAL_DEBUFF_ATTACK, E_MAGICAL_ATTACK, E_MAGICAL_BUFF_ATTACK,
        E_MAGICAL_DEBUFF_ATTACK, E_BUFF, E_DEBUFF, E_HEALING, E_MAX);
    XW_ENUM(AttackType,
        E_MEELEE_FRONT = 1, E_MEELEE_MIDDLE, E_MEELEE_BACK, E_RANGE_FRONT, E_HEALING_ONE, E_HEALING_ALL,
        E_HEALING_ONE_FOR_ALL, E_RANGE_RAND_ONE_BY_ONE, E_MEELEE_FRONT_NEED_PRE, E_MAX);
    XW_ENUM(ClassType, E_PHYSICAL = 1, E_SPECIAL, E_STATUS, E_MAX);
    XW_ENUM(TargetType, E_PLAYER, E_ENEMY, E_MAX);
    struct MoveMode_ {
        enum Type : int {
#include "XwSkillInfo_MoveMode.inc"
        };
    };
    using MoveMode = MoveMode_::Type;
    // clang-format on
    struct SkillId;  // the ids of moves: XwSkillInfo_SkillId.h

    int m_currPPVal = 0;               // uses left
    bool m_isCopyByMetronome = false;  // created by another move for a single use
    bool StartByOtherSKill = false;
    bool m_noComsumePPValue = false;  // the next use is free
    RowPtr<XwLocalZMoveInfo> m_curLocalZMoveInfo;

    // ---- Creating
    static SkillPtr CreateSkillInfo(int skillId);                  // null if unknown
    static SkillPtr Create(const XwCharacterProfSkillInfo& data);  // with all uses left
    SkillPtr Clone() const;                                        // a copy with all uses left
    SkillPtr SkillRealClone() const;                               // a copy for a single use
    void SetOwner(XwCharacterEntity& owner);                       // a great move also loads the values of its grade
    const Ref<XwCharacterEntity>& GetOwner() const { return m_owner; }
    static void SetDataInfo(XwCharacterProfSkillInfo& move, const XwLocalActiveSkillInfo& row);  // from the table
    static void SetDataInfo(XwCharacterProfSkillInfo& move, const XwLocalPassiveSkillInfo& row);
    static void FillStatus(XwCharacterProfBuffInfo& status, const XwLocalBuffInfo& row, float chance);

    // ---- Using
    void ConsumePP(XwCharacterEntity& user, const Refs<XwCharacterEntity>& targets);
    void TargetAffectSkill(XwCharacterEntity& target, float power, XwCharacterEntity& attacker);
    void HandleContinusSkillFaild();  // called when the move fails: ends one that continues for several turns

    // ---- Properties
    bool HasMode(int mode) const { return std::find(m_modeList.begin(), m_modeList.end(), mode) != m_modeList.end(); }
    bool IsCanBeUsed() const { return m_currPPVal > 0; }
    bool IsHitVitalpartSkill() const { return HasMode(MoveMode::E_EASY_HIT_HEART); }
    bool IsMustHitVitalpartSkill() const { return HasMode(MoveMode::E_MUST_HIT_HEART); }
    static bool IsNeedToCalcStab(const XwSkillInfo& move);  // whether hints show how effective it would be

    // ---- Groups of moves, by id
    static bool IsCrushSkill(int id);
    static bool IsPunchType(int id);
    static bool IsBiteType(int id);
    static bool IsPulseType(int id);
    static bool IsPowderType(int id);
    static bool IsBallorBombType(int id);
    static bool IsLimittheirType(int id);
    static bool IsIgnoreBeHitterCharacteristic(int id);
    static bool IsContinuousSkill(int id);
    static bool IsHurtAndEscapeSkill(int id);
    static bool IsLowestPrioritySkill(int id);
    static bool IsAddHpTypeSkill(int id);
    static bool IsCanIgnoreSubstitute(int id);
    static bool IsNotProtectByProtectSkill(int id);
    static bool CanReboundByMagicCoat(int id);
    static bool IsNotCopyByMetronome(int id);
    static bool IsNotUseByAssist(int id);
    static bool SkillNotUseByMirrorMove(int id);
    static bool SkillNotUseByMimic(int id);
    static bool IsNotCopyBySleepTalk(int id);
    static bool SkillLoseBySkillEncore(int id);
    static bool ParentalBondNoEffect(int id);

    // Unused: never called, but part of the game's design.
    bool IsNormalAttack() const { return m_id == 0; }
    bool IsPhysicalAttack() const { return m_isPhysicalAtk; }

private:
    void SetZSkillBuff(const rec::List<int>& ids);

    Ref<XwCharacterEntity> m_owner;
};
