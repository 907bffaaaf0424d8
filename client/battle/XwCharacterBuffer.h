// A status of a creature: a component on its object. Some of them are subclasses (XwBuffers.h), the rest are this
// class. A side carries the delayed attacks.
#pragma once
#include <memory>

#include "Component.h"
#include "Enum.h"
#include "XwBullet.h"
#include "battle_profile.h"

class XwCharacterEntity;

class XwCharacterBuffer : public Component {
public:
    // clang-format off
    struct BuffType_ {
        enum Type : int {
#include "XwCharacterBuffer_BuffType.inc"
        };
    };
    using BuffType = BuffType_::Type;
    XW_ENUM(TargetType,  // whom a record of a move is for
        E_TO_MYSELF = 1, E_TO_ENEMY, E_TO_OURSELVES, E_TO_ENEMY_GROUP, E_TO_BATTLE_FIELD, E_TO_WEATHER,
        E_TO_PARTNER = 10);
    XW_ENUM(AddType, E_NONE, E_BEFORE_SKILL, E_AFTER_SKILL, E_IN_BULLET, E_MAX);
    XW_ENUM(TriggedType, E_NONE, E_Yawn, E_MAX);
    // clang-format on

    static constexpr int WHOLE_BATTLE = 99999999;  // turns

    struct Info : XwCharacterProfBuffInfo {
        static Info Create(const XwCharacterProfBuffInfo& data);  // durations of -1 and -2 become the whole battle
    };

    Info m_info;
    Ref<XwCharacterEntity> m_owner, m_creator;  // who carries it, who caused it
    int m_turnCount = 1;                        // one more at each turn start; 2 means the turn after it came
    int m_durationTurn = 0;
    float m_buffValue = 0;
    int m_oldTurn = 0;                             // battle turn at the last start
    std::shared_ptr<XwBullet::Info> m_bulletInfo;  // of a delayed attack
    bool m_bufferActive = true;

    // ---- Life. The creature calls these (XwCharacterEntity::AddBufferInner, RemoveBuffer).
    static XwCharacterBuffer& Make(Object& on, int type);  // of the class that belongs to the type
    void SetInfo(const Ref<XwCharacterEntity>& owner, const Info& info, const Ref<XwCharacterEntity>& creator);
    void RestartBuff(const Info& info, const Ref<XwCharacterEntity>& creator);
    void RemoveBuffEffects();
    void Finished();  // ends it through its owner

    // ---- What a status does, and when
    virtual bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips);  // false: no move this turn
    virtual bool DoBufferActionSkilling(int /*skillId*/) { return true; }
    virtual void DoBufferActionBeHited(XwBullet& /*bullet*/) {}
    virtual void DoBufferActionRoundStart(int /*turn*/) {}
    virtual void DoBufferActionRoundEnd(int /*turn*/) {}
    virtual void DoBufferStartAction() {}
    virtual void DoBufferDestroyAction() {}
    virtual void SetDuration();

    // ---- Families
    static bool IsExceptionBuffer(int type);  // ailments
    static bool IsExceptionBufferNotSleep(int type);
    static bool IsSuperExceptionBuffer(int type);  // or confusion
    static bool IsAbilityLvBuffer(int type);       // stages, but those of critical hits
    static bool IsIncreaseAbilityLvBuffer(int type);
    static bool IsDescreaseAbilityLvBuffer(int type);
    static bool IsFateBuff(int type);
    static bool IsBuff(int type);
    static bool IsDebuff(int type) { return !IsBuff(type); }
    static bool IsCommonBuff(int type);  // the older numbering
    static bool IsCommonDebuff(int type);
    static bool IsNeedToShow(int type);
    static bool CanPassToNextPlayerByBatonPass(int type);
    static bool IsSideField(int type);  // it lies on a side of the field: XwFieldBufferMgr
    static std::string GetBuffName(int type);
    static int GetPassiveBuffType(int kind);  // of what a passive move gives, from 1
    // Places: strength, guard, spirit, spirit guard, accuracy, speed, evasion.
    static int GetIncAbilityLvBuffTypeByIndex(int index);
    static int GetDecAbilityLvBuffTypeByIndex(int index);

protected:
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void TurnStart(int turn);
    void TurnEnd(int turn);
    void CharacterDead(XwCharacterEntity& who);
    void Start();
    void ChangeStage(int type, int steps);
    void ShowBuffText();
    Routine ShowInEffect();
    Ref<Object> Show(const XwCharacterProfEffectInfo& effect, float seconds);  // 0 stays

    Refs<Object> m_effectGoList;
    int m_stageChange = 0;  // as far as there was room

    XW_TEMPLATE(XwCharacterBuffer, Component)
};
