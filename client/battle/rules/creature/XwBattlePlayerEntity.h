// One player's side of a battle: the creatures, which of them is on the field, and the command for this turn.
#pragma once
#include "XwCharacterEntity.h"

// A place in the team. Usually it holds one creature.
class XwBattleWavesPool {
public:
    XW_ENUM(State, E_IDLE, E_IN_BATTLE, E_ALL_DEAD, E_MAX);
    int m_index = 0;
    int m_state = State::E_IDLE;
    Ref<XwBattlePlayerEntity> m_ownerPlayer;
    Refs<XwCharacterEntity> m_characterList;

    void SetCurrWavePool();  // makes this the current place of its side
};
using WavePoolPtr = CheckedPtr<XwBattleWavesPool>;

class XwBattlePlayerEntity : public Component {
public:
    using Creatures = Refs<XwCharacterEntity>;
    struct DeadInfo {
        Ref<XwCharacterEntity> m_entity;
        int m_deadTurn;
    };

    // posIndex -1 means the same as battleIndex.
    static XwBattlePlayerEntity& Create(int campType, int battleIndex, const Ref<Object>& container,
                                        const std::string& playerName, int posIndex = -1);
    int m_battleIndex = 0;
    int m_posIndex = 0;  // position on the screen
    int m_campType = XwCharacterEntity::CampType::E_START;
    std::string m_playerName;
    Ref<XwBattlePlayerEntity> m_teamMatePlayerEntity;
    // Returns whether `other` is this side or its teammate. Battle rules must use this instead of the camp: camps are
    // relative to the local player, so each client sees them differently.
    bool IsWith(const XwBattlePlayerEntity& other) const {
        return this == &other || m_teamMatePlayerEntity.get() == &other;
    }

    // ---- The command for this turn
    void SetBattleCmdInfo(int actionType, int skillId, const Ref<XwCharacterEntity>& who,
                          const Ref<XwCharacterEntity>& changeTo);
    int m_battleActionType = XwBattleActionType::NONE, m_preBattleActionType = XwBattleActionType::NONE;
    int m_currUseSkillId = 0;
    Ref<XwCharacterEntity> m_currCharacterEntity, m_changeCharacterEntity;  // active creature; creature to send in
    std::vector<int> m_targetList;                                          // battle indices
    bool m_isProcessingAction = false, m_hadDoThisAction = true;
    bool m_isChangeFinished = true, m_isChangeCurrTurn = false;

    // ---- Values that decide the order of actions. If no creature acts, speed and ability are those of the one that is
    // sent in.
    int GetSpeed() const;
    int GetCharacteristicId() const;
    SkillPtr GetCurrUseSkillInfo() const;
    int GetCurrUseSkillPriority() const;
    void SetIsLastAttack(bool isLast);

    // ---- Places in the team, and the creatures on the field
    std::vector<WavePoolPtr> m_wavePoolList;
    WavePoolPtr m_currWavePool;
    Creatures m_currEntityList;
    WavePoolPtr GetWavePoolByEntity(const Ref<XwCharacterEntity>& who) const;
    bool SetCurrWavePool(const Ref<XwCharacterEntity>& who);
    void AddEntity(XwCharacterEntity& who);
    void RemoveEntity(const XwCharacterEntity& who);
    void ClearWavePoolAndEntities();

    // ---- All creatures of the side
    Creatures GetAllEntities() const;  // ordered by place
    Creatures GetDeathEntitys() const;
    int GetDamageStatistics() const;
    int64_t GetAllHpLost() const;
    bool IsIdleOrDead() const;
    bool IsOursideExistCharacteristic(int ability) const;  // of the current creature or its teammate's
    Creatures GetTargetEntityList() const;

    // ---- Delayed attacks, which hit the creature that is on the field when they arrive
    Refs<XwCharacterBuffer> m_buffList;
    Ref<XwCharacterBuffer> FindBuffer(int type, int id) const;
    bool IsExistBuffer(int type) const;
    Ref<XwCharacterBuffer> AddBuffer(const XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator,
                                     const Ref<XwCharacterEntity>& target, const XwBullet::InfoPtr& bullet);
    void AddBufferList(const rec::List<XwCharacterProfBuffInfo>& list, const Ref<XwCharacterEntity>& creator,
                       const Ref<XwCharacterEntity>& target, const XwBullet::InfoPtr& bullet);
    void RemoveBuffer(const XwCharacterBuffer& buffer);

    // ---- State for battle rules
    std::vector<DeadInfo> m_deadInfoList;
    void AddDeadInfo(XwCharacterEntity& who, int turn);
    bool IsCurrTurnExistDeathEntity(int turn) const;
    bool IsLastTurnExistDeathEntityOurSide() const;
    bool m_needProcessHealingWish = false, m_needHealingAllPP = false;  // for the next creature that is sent in
    void DoFlameBurstProc(int skillId);                                 // the move also damages the teammate's creature

    XW_TEMPLATE(XwBattlePlayerEntity, Component)
};
