// A status of a creature, as a component of the creature's object. Some types have subclasses (XwBuffers.h), the others
// use this class. Delayed attacks are attached to a player's side instead.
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
    XW_ENUM(TargetType,  // target of a status in a move's table row
        E_TO_MYSELF = 1, E_TO_ENEMY, E_TO_OURSELVES, E_TO_ENEMY_GROUP, E_TO_BATTLE_FIELD, E_TO_WEATHER,
        E_TO_PARTNER = 10);
    XW_ENUM(AddType, E_NONE, E_BEFORE_SKILL, E_AFTER_SKILL, E_IN_BULLET, E_MAX);
    XW_ENUM(TriggedType, E_NONE, E_Yawn, E_MAX);
    // clang-format on

    static constexpr int WHOLE_BATTLE = 99999999;  // duration in turns

    struct Info : XwCharacterProfBuffInfo {
        static Info Create(const XwCharacterProfBuffInfo& data);  // replaces durations of -1 and -2 by WHOLE_BATTLE
    };

    Info m_info;
    Ref<XwCharacterEntity> m_owner, m_creator;  // the creature that has the status, and the one that caused it
    int m_turnCount = 1;                        // 1 in its first turn, incremented at the start of each turn
    int m_durationTurn = 0;
    float m_buffValue = 0;
    int m_oldTurn = 0;                             // battle turn of the last Start()
    std::shared_ptr<XwBullet::Info> m_bulletInfo;  // only for delayed attacks
    bool m_bufferActive = true;

    // ---- Life cycle, controlled by the creature (XwCharacterEntity::AddBufferInner, RemoveBuffer)
    static XwCharacterBuffer& Make(Object& on, int type);  // creates the class that belongs to the type
    void SetInfo(const Ref<XwCharacterEntity>& owner, const Info& info, const Ref<XwCharacterEntity>& creator);
    void RestartBuff(const Info& info, const Ref<XwCharacterEntity>& creator);
    void RemoveBuffEffects();
    void Finished();  // removes the status from its owner

    // ---- Hooks for subclasses
    virtual bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips);  // false if the creature can't act
    virtual bool DoBufferActionSkilling(int /*skillId*/) { return true; }
    virtual void DoBufferActionBeHited(XwBullet& /*bullet*/) {}
    virtual void DoBufferActionRoundStart(int /*turn*/) {}
    virtual void DoBufferActionRoundEnd(int /*turn*/) {}
    virtual void DoBufferStartAction() {}
    virtual void DoBufferDestroyAction() {}
    virtual void SetDuration();

    // ---- Groups of statuses
    static bool IsExceptionBuffer(int type);       // ailments
    static bool IsSuperExceptionBuffer(int type);  // ailments and confusion
    static bool IsAbilityLvBuffer(int type);       // stat stages, except those of critical hits
    static bool IsIncreaseAbilityLvBuffer(int type);
    static bool IsDescreaseAbilityLvBuffer(int type);
    static bool IsFateBuff(int type);
    static bool IsBuff(int type);
    static bool IsDebuff(int type) { return !IsBuff(type); }
    static bool IsNeedToShow(int type);
    static bool IsSideField(int type);  // affects one side of the field (XwFieldBufferMgr)
    static std::string GetBuffName(int type);
    static int GetPassiveBuffType(int kind);  // kind: bonus of a passive move, from 1

    // Unused: never called, but part of the game's design.
    static bool IsExceptionBufferNotSleep(int type);
    static bool IsCommonBuff(int type);  // in the older numbering
    static bool IsCommonDebuff(int type);
    static bool CanPassToNextPlayerByBatonPass(int type);
    // Index 0 to 6: attack, defence, special attack, special defence, accuracy, speed, evasion.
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
    Ref<Object> Show(const XwCharacterProfEffectInfo& effect, float seconds);  // seconds 0: until it is destroyed

    Refs<Object> m_effectGoList;
    int m_stageChange = 0;  // actual change, after the limits of the stage

    XW_TEMPLATE(XwCharacterBuffer, Component)
};
