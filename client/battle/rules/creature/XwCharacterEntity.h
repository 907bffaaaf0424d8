// A creature in battle, without its appearance (CreatureView.h). Its sources are divided by topic: _hp, _stats, _buffs,
// _choose, _hit, _move and so on.
//
// Health may only be changed through the functions for it: they apply everything that can save a creature, and handle
// its defeat. Stat stages range from -6 to 6, those of critical hits from 0 to 3.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "BaseGameEntity.h"
#include "CardPtr.h"
#include "CreatureView.h"
#include "Enum.h"
#include "RowPtr.h"
#include "StateMachine.h"
#include "XwBattleTypes.h"
#include "XwBattleWaveInfo.h"
#include "XwCharacterBuffer.h"
#include "XwSkillInfo.h"
#include "wild_encounters.h"

class XwBattlePlayerEntity;
class XwBattleWavesPool;
struct XwHealing;
struct XwUIItemBaseItem;

struct SetHpOptions {
    bool updateView = true;  // moves the health bar
    bool checkDead = true;   // a creature without health faints; otherwise, the caller handles its defeat
};
struct AddHpOptions {
    bool checkDead = true;  // as in SetHpOptions
    bool checkHealBlock = true;
};
struct StatusOptions {
    float rate = 1;  // probability
    float value = 0;
    bool ignoreFullMetalBody = false;
    bool checkCharacteristic = true;
    int triggedType = 0;  // XwCharacterBuffer::TriggedType
};

class XwCharacterEntity : public BaseGameEntity {
public:
    // clang-format off
    XW_ENUM(CampType, E_START, E_PLAYER, E_ENEMY, E_MAX);
    XW_ENUM(Direction, E_LEFT, E_RIGHT);
    // clang-format on
    using Creature = XwCharacterEntity;
    using Creatures = Refs<XwCharacterEntity>;
    using State = ::State<XwCharacterEntity>;
    using Stat = BattleRules::Stat;

    struct UsedSkill {  // a move that the creature has tried to use
        int UseSkillId = 0;
        bool IsFaild = false;
        int Round = 0;       // battle turn
        int mClassType = 0;  // XwSkillInfo::ClassType
    };
    struct Injury {  // a hit that the creature has taken
        int64_t CardId = 0;
        Ref<XwCharacterEntity> m_attacker;
        int Round = 0;
        int Type = 0;  // class of the move
        int SkillId = 0;
        float InjuryValue = 0;
    };

    // ---- Identity
    CardPtr m_cardInfo;
    RowPtr<XwLocalCharacterInfo> m_localCharacter;  // species
    std::string m_characterName, m_mastersName;     // m_mastersName is empty for wild creatures
    Ref<XwBattlePlayerEntity> m_playerEntity;       // the side that it fights for
    int m_eCamp = CampType::E_START;
    int m_standPos = 0;
    int m_battleState = XwEntityBattleState::E_START;
    int GetBattleIndex() const;
    std::vector<CheckedPtr<XwBattleWavesPool>>& GetWavesPoolList() const;  // the places of its side
    bool IsNullSex() const;
    int GetGender() const;

    // ---- Set-up
    void SetProperty(const XwBattleWaveInfo::Property& property, int campType);
    void AddToEntityList();  // adds it to its side's creatures on the field
    void RemoveFromEntityList();

    // ---- States
    bool HandleMessage(const Telegram& telegram) override;
    void SetBattleState(int state) { m_battleState = state; }
    bool IsIdle() const;
    bool IsIdleOrDead() const;
    bool IsDead() const { return GetCurrHp() == 0; }
    void EnterIdle();  // the only way into the idle state; no-op for a fainted creature
    void DoBattleAction();
    void DoAppear();
    void DoFieldAppear();
    void ChangeToBeCatchedState(const CatchPetSC& reply, int ballId);
    void ChangeToDeadState();

    // ---- Health
    int64_t GetCurrHp() const { return m_currHp; }
    int64_t GetDefaultHp() const { return m_defaultHp; }  // full health
    int64_t GetDefaultHpLimit() const { return m_defaultHpLimit; }
    float HpPercent() const;  // 0 to 1
    void SetCurrHp(int64_t hp, const SetHpOptions& options = {});
    void SetDefaultHp(int64_t hp);       // sets current health, full health and its limit
    void UpdateDefaultHp(int64_t hp);    // sets only full health
    int64_t ResetDefaultHp();            // sets full health back to its limit and returns the difference
    void UpdateHpLimit(int64_t change);  // sets full health to its limit plus `change`
    // Returns the actual change. `hp` is truncated to a whole number.
    int64_t AddCurrHp(double hp, const AddHpOptions& options = {});
    void AddCurrHpByPercent(float share);
    void DecCurrHp(float loss);                   // a loss through an ability or a carried item
    void DecCurrHpByPercent(float share);         // shows the loss; also hurts creatures that DecCurrHp spares
    float PayHpByPercent(float share);            // the price of a move; leaves at least 1, returns the amount
    float DecCurrHp(XwBullet& bullet);            // returns the damage dealt
    void SetDamageedLowerHalfHP(int64_t before);  // notes a fall below half health without a hit; Berserk ignores it
    static float EquipmentDamageSub(float damage, XwCharacterEntity& attacker, XwCharacterEntity& target);
    int64_t GetLostHp() const { return m_hpBeforeBattle - GetCurrHp(); }
    void LevelUpRecover(int cardLevel);

    // ---- Current stats, including stages, statuses and items. isCritical: as they count for a critical hit.
    int GetCurrPhysicalDamage(bool isCritical = false, bool ignoreStages = false) const;
    int GetCurrMagicalDamage(bool isCritical = false, bool ignoreStages = false) const;
    int GetCurrPhysicalDefend(bool isCritical = false, bool ignoreStages = false) const;
    int GetCurrMagicalDefend(bool isCritical = false, bool ignoreStages = false) const;
    int GetCurrDamage(bool isPhysical, bool isCritical = false, bool ignoreStages = false) const;
    int GetSpeed() const;
    const XwCharacterAbility& GetRates() const;  // those of the equipment; 0 if they don't count in this battle
    float GetHitRate() const;
    float GetDodge(const Ref<XwCharacterEntity>& attacker = {}) const;
    int GetLv() const { return m_lv; }
    void SetLv(int lv) { m_lv = lv; }
    float GetWeight(const Ref<XwCharacterEntity>& attacker = {}) const;

    // ---- Stat stages. Changes of the first five stats broadcast E_CHARACTER_ABILITY_LEVEL_CHANGE.
    static constexpr int m_maxLevelValue = 6, m_minLevelValue = -6;
    int GetStage(Stat stat) const;
    bool CanRise(Stat stat) const;  // whether its stage is below the maximum
    void SetStage(Stat stat, int stage);
    void ChangeStageQuietly(Stat stat, int change);  // without the event
    void ResetAbility();                             // sets all stages to 0
    void ResetAblityLv();                            // also clears Stockpile
    void RandomFiveAbilityLv(bool isIncrease);
    void AddFiveAbilityLv(int steps);
    void SetAblityByOtherPlayer(XwCharacterEntity& other);  // copies the stages of `other`

    // ---- Elements and ability. An empty element slot is -1.
    bool IsContainElementType(int element) const;
    bool IsExistSameElementType(const XwCharacterEntity& other) const;
    void ChangeElement1(int element);
    void ChangeElement2(int element);
    void ChangeElement3(int element);
    void ResetElement();
    int GetCharacteristicId() const;                                        // NONE while it is suppressed
    int GetCharacteristicId(const Ref<XwCharacterEntity>& attacker) const;  // also NONE if `attacker` ignores it
    void ChangeCurrCharacteristicIdByTrace(int ability);
    bool IsNeedToTrace() const;

    // ---- Carried item and fruit ("berries" in names). `checkInvalid`: opponents' items may disable the carried item,
    // too, see IsExistInvalidEqItem.
    void SetEquipmentItemInfo(RowPtr<XwLocalItemInfo> item);
    bool IsExistEquipmentItem(bool checkInvalid) const;  // carries an item that isn't disabled
    bool IsExistInvalidEqItem() const;                   // carries an item that disables those of the opponents
    int GetEquipmentType() const;  // XwItem::EquipmentType, 0 if it carries none or a disabled one
    RowPtr<XwLocalItemInfo> GetEquipmetnItemInfo(bool checkInvalid) const;
    RowPtr<XwLocalBuffInfo> GetEquipmentBuffInfo(bool checkInvalid) const;
    float GetEquipmentElementInc(int element) const;
    int GetEquipmentSkillHitHeartRate(int element) const;
    int GetEquipmentAbilityIncLv(Stat stat) const;  // stages that the carried item adds
    static float EquipmentDamageAdd(float damage, XwCharacterEntity& attacker, XwCharacterEntity& target);
    static void BeHittedEquipmentProc(XwBullet& bullet, XwCharacterEntity& target, float damage);
    float EquipmentPara(size_t i) const;  // parameter of the carried item's effect, 0 if it has none
    int GetBerryItemId() const;
    void ProduceBerries();
    bool IsAutoAddHpBerries() const;
    void BerriesAutoAddHp();
    bool BerriesCanStopBuffer(int type);
    bool ConsumeBerries();

    // ---- Statuses
    Ref<XwCharacterBuffer> FindBuffer(int type) const;
    Ref<XwCharacterBuffer> FindBuffer(int type, int id) const;
    bool IsExistBuffer(int type) const { return bool(FindBuffer(type)); }
    template <class T>
    Ref<T> FindStatus(int type) const {  // cast to the class that belongs to the type, see XwBuffers.h
        return static_cast<T*>(FindBuffer(type).get());
    }
    Ref<XwCharacterBuffer> FindExpceptionDebuffer() const;  // the creature's ailment
    int FindExpceptionDebufferType() const;
    // turns -1: until something ends the status. Returns null if the status was refused, or if it affects a side of the
    // field instead of the creature.
    Ref<XwCharacterBuffer> AddBufferDynamic(int type, int turns, const Ref<XwCharacterEntity>& creator,
                                            const StatusOptions& options = {});
    Ref<XwCharacterBuffer> AddBufferInner(const XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator,
                                          int skillPower = 0);
    Ref<XwCharacterBuffer> AddBuffer(const XwCharacterProfBuffInfo& record, const Ref<XwCharacterEntity>& creator,
                                     int skillPower);
    void AddBufferList(const rec::List<XwCharacterProfBuffInfo>& list, const Ref<XwCharacterEntity>& creator,
                       int skillPower);
    void AddPassiveBuff(const XwCharacterProfBuffInfo& record);
    float GetPassiveBonus(int type) const;  // sum of all bonuses of this type, 0.1 for 10%
    void RemoveBuffer(int type);
    void RemoveBuffer(int type, int id);
    void RemoveBuffersBy(const XwCharacterEntity& creator, std::initializer_list<int> types);
    void RemoveAllDebuff();
    void RemoveAllExcBuffer();  // removes all ailments
    void RemoveAllAbilityLvUpBuffs();
    void RemoveAllLimitBuffers();  // called when the creature leaves the field
    void ClearAllBuffers();
    void BuffFinished(int type, int id);  // called when a status has run out
    bool IsHaveSubstitute() const;
    bool IsGuardedFrom(const XwSkillInfo& move) const;  // whether Protect or a similar move of this turn blocks `move`
    bool HasCordAgainstConfusion() const;               // whether the red cord prevents that it hits itself
    bool IsTransformStatus() const;
    bool IsExistStiffBuffType() const;  // whether a status keeps it from choosing another move
    void ResetProtectBufferRate() { m_LastProtectBufferRate = 1; }

    // ---- Choosing a move. All commands for a creature go through SetBattleActionInfo.
    void SetBattleActionInfo(int actionType, int skillId, const Ref<XwCharacterEntity>& changeTo);
    void SetBattleActionInfo(int actionType, const SkillPtr& move);
    void SetCurrUseSkillInfo(const SkillPtr& move);
    bool ChooseSkillIsOk(const XwSkillInfo& move, std::string& tip);
    bool AiChooseSkillOk(const XwSkillInfo& move, const Ref<XwCharacterEntity>& enemy);
    bool SelectSkillByBuff();  // returns true if a status dictates the move
    void SelectSkillByAuto(const Ref<XwCharacterEntity>& target);
    void SelectSkillById(int skillId);
    void StautsNeedSkipRound();
    int GetCurrUseSkillPriority();
    int GetCurrUseSkillTargetType(RowPtr<XwLocalActiveSkillInfo> row = nullptr);
    SkillPtr GetSkillInfoById(int skillId) const;
    SkillPtr FindSpecialSkillInfo(int skillId) const;
    bool IsExistUsableSkill() const;
    bool IsCurZSkill(int skillId) const;
    bool IsInUsedSkillList(int skillId) const;
    void DoActiveSkillToDefault();
    bool IsFirstBattleTurn() const { return m_battleTurnCount == 2; }

    // ---- Targets
    const Creatures& FindTargetList(const SkillPtr& move, bool needRefindTarget);
    Creatures FindProbablyTargetList(const XwSkillInfo& move);  // for display only; doesn't change m_targetList
    const Creatures& FindEnemies(int attackPriority);
    const Creatures& FindPartners(int attackPriority, bool needRefindTarget);
    void SetTargetList(const Creatures& targets);
    void ClearTargetList() { m_targetList.clear(); }
    void F_ChangeTarget(const Ref<XwCharacterEntity>& old, const Ref<XwCharacterEntity>& replacement);

    // ---- Being hit
    bool GetBulletCanHitMe(XwBullet::Info& bullet);  // may double the power of the bullet
    void BeHittedProc(XwBullet& bullet);
    Vec3 GetHitPoint() const;  // where bullets arrive
    bool IsInGround(const Ref<XwCharacterEntity>& attacker = {}) const;
    bool IsHaveNotInFieldBuffer() const;  // out of reach, for example in the air or underground
    void BeHitByThorns(float share);

    // ---- Entering, leaving, changing shape
    std::string CanLeaveBattle();  // returns the reason why it can't leave, or an empty text
    void DoActionBeChange();       // called when it has left the field
    void ChangePetHandleBuff(const Ref<XwCharacterEntity>& newcomer, const Creatures& enemies);
    void PassStatusByBatonPassSkill(XwCharacterEntity& leaving);
    void CreateNewAvatarForIllusion(const std::string& modelName);
    void RecoverAvatarForIllusion();
    void RecoverAvatar();
    void CheckAndResetSubstitute();
    void SetPropertyByTransform(XwCharacterEntity& target);
    void ResetToSelfFromTransform();

    // ---- Items that the player uses. `move` is only for items that restore a single move.
    void UseItem(const XwUIItemBaseItem& item, int useType, const SkillPtr& move, bool skipTurn);

    // ---- Counters of single abilities, moves or kinds of carried items, such as Count(MoreBrave). They start at 0.
    int& Count(int what) { return m_counts[what]; }
    int Count(int what) const { return m_counts.contains(what) ? m_counts.at(what) : 0; }

    // ---- Time on the field. The first two count the turns since the creature came in, the third all its turns on the
    // field.
    int m_battleTurnCount = 1, m_battleTurnEndCount = 1, m_inBattleTotalTurn = 0;
    bool m_isFirstAppear = false;  // it came in during this turn
    bool m_appearByBatonPass = false;
    bool m_isPursuited = false;  // it is being hit while it leaves

    // ---- Its action in this turn
    int m_battleActionType = XwBattleActionType::NONE;
    bool m_isLastAttacker = false, m_isSkipThisTurn = false;
    SkillPtr m_currUseSkillInfo, m_currSkillClone;           // the chosen move, and the copy of it that is running
    int m_currUseSkillType = XwSkillInfo::ClassType::E_MAX;  // class of the last chosen move
    Creatures m_targetList;

    // ---- Moves
    std::vector<SkillPtr> m_activeSkillInfoList, m_defaultSkillInfoList, m_specialSkillInfoList;
    SkillPtr m_zSkillInfo;
    std::vector<UsedSkill> m_historySkillList;  // oldest first
    static constexpr int MAX_STOCKPILE = 3;

    // ---- Stats without stages, statuses and items. m_default…: at the beginning of the battle.
    int m_defaultPhysicalDamage = 0, m_defaultMagicalDamage = 0, m_defaultPhysicalDefend = 0,
        m_defaultMagicalDefend = 0, m_defaultSpeed = 0;
    int m_currPhysicalDamage = 0, m_currMagicalDamage = 0, m_currPhysicalDefend = 0, m_currMagicalDefend = 0;
    int m_speed = 0;
    XwCharacterAbility m_ability;  // at the beginning of the battle; for its rates, call GetRates
    int m_element1 = -1, m_element2 = -1, m_element3 = -1, m_defaultElement1 = -1;
    float m_weight = 0, m_height = 2;

    // ---- Ability, carried item and fruit
    int m_currCharacteristicId = 0, m_secondCharacteristicId = 0;
    bool m_isCharacteristicTraced = false;
    bool m_isParentalBondFirstCanHit = false;  // whether the two hits of this turn land
    int m_firstParentalBondDamage = 0;
    RowPtr<XwLocalItemInfo> m_equipmentItemInfo, m_autoUseBerries;
    std::vector<float> m_equipmentSpeArgs;
    bool BerriesHaveUsed = false;

    // ---- Statuses and hits
    Refs<XwCharacterBuffer> m_buffList;  // oldest first
    bool m_isInChaos = false;
    int m_substituteHp = 0;
    std::vector<Injury> m_injuryList;
    bool m_isAssuranceEffective = false;             // it was hurt in this turn
    int m_damageStatistics = 0, m_reActDamages = 0;  // damage dealt in the whole battle, and by its last hit

    // ---- Its figure, which the rules tell what happens
    Ref<CreatureView> m_view;
    Vec3 m_prepareCombatPos;
    bool m_isNewAvatarByIllusion = false;

    // Unused: never called, but part of the game's design.
    void ChangeCurrCharacteristicIdByMummy();
    void BuffProc(const XwCharacterBuffer::Info& info);
    bool CheckHaveSkillCanRelease(const XwSkillInfo* except = nullptr);

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;

    virtual void ActiveSkillStateEnter();  // a move begins after all checks were passed
    virtual void ActiveSkillStateExit();   // the action is over, whether the move worked or not

    int m_lv = 1;

private:
    // ---- States, and their functions for entering, updating and leaving
    StateMachine<XwCharacterEntity> m_stateMachine{*this};
    static const State s_global, s_idle, s_prepareAttack, s_activeSkill, s_beHitted, s_dead, s_victory, s_appear,
        s_fieldAppear, s_beCatched, s_stone, s_moveAhead;
    void GlobalStateExecute();
    bool GlobalStateOnMessage(const Telegram& telegram);
    void IdleStateEnter();
    void PrepareAttackStateEnter();
    void PreEnterActiveSkillState();
    void BeHittedStateEnter();
    void BeHittedStateExit();
    void DeadStateEnter();
    void VictoryStateEnter();
    void AppearStateEnter();
    void AppearStateExit();
    void FieldAppearStateEnter();
    void BeCatchedStateEnter();
    void StoneStateEnter();
    void StoneStateExit();
    bool StoneStateOnMessage(const Telegram& telegram);
    void MoveAheadStateEnter();
    Routine BeHittedWaiting();
    Routine DeadAndRemoveThePortrait();
    Routine VictoryProc();
    void BeHealed(const XwHealing& healing);

    // ---- Entering the field
    void BeginAppear();
    Routine HandleAppear();
    Routine EnemyFieldAppearProc();
    void DoHealingWish();
    void DoFirstAppearEquipmentBuffProc();

    // ---- Being caught
    Routine BeCatchedProc();
    CatchPetSC m_catchVnInfo;
    int m_currCatchBallId = 0;

    // ---- Events
    void TurnStartAlwaysProc(int turn);
    void TurnStart(int turn);
    void TurnEnd(int turn);
    void WeatherChangeProc(int current, int effective, int last, int turns);
    void RemoveStatus(int type) { RemoveBuffer(type); }
    void SomeOneDownOrDead(XwCharacterEntity& which);

    // ---- Parts of the rules
    void MakeMoves(const Card& card, bool usesAsCard);
    void DoLeavingAbility();
    void EndDisguises();
    void DoFieldAbilities();
    void DoGrassyTerrainBuff();
    void ChangeElement(int slot, int& place, int element);
    int64_t DisPoseCharacteristic(int64_t hp);
    int64_t GetRevivalHp();
    bool IsSavedByFocusBand() const;
    bool IsSavedFrom(const XwSkillInfo& move);
    int WeakenByField(XwBullet& bullet, int damage);
    float TakeDamage(const XwBullet::Info& hit, int damage);
    int GetBerryEffect() const;
    bool RefusesStatus(XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator, int skillPower);
    void AddFieldEffect(const XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator);
    void SpecialBuffFinishedProc(int type);
    void DestroyStatus(const Ref<XwCharacterBuffer>& status);
    bool IsImprisoned(int skillId) const;
    bool CanPick(const XwSkillInfo& move) const;
    SkillPtr GetForcedMove(const Ref<XwCharacterBuffer>& status) const;
    SkillPtr FindStrongMove(const Ref<XwCharacterEntity>& target, bool isClever);
    SkillPtr PickNextMove(bool isClever);
    bool HandleSpeFindTargt(const XwSkillInfo& move);
    Creatures FindLastAttacker(int moveClass) const;
    bool DoItemEffect(const XwLocalItemInfo& item, int useType, const SkillPtr& move);
    bool UsePpRecoverItem(const XwLocalItemInfo& item, const std::vector<SkillPtr>& moves);
    bool UseHpRecoverItem(const XwLocalItemInfo& item, const XwLocalItemMedicineEffect& effect);
    bool UseStatusRecoverItem(const XwLocalItemInfo& item, int cures);
    void PlayerSkipThisTurn();

    // ---- Using a move
    // FAILS: the move is tried and fails. STOPS: no move is used. LEAVES: other code continues the action.
    enum class Check { PASSES, FAILS, STOPS, LEAVES };
    Check CheckBeforeMove(std::string& reason);
    Check Sacrifice(const XwSkillInfo& move);
    bool PassesMainChecks(std::string& reason);
    bool PassesGuards(XwCharacterEntity& target, std::string& reason);
    void TurnIntoStruggle();
    void FailMove(const std::string& reason);
    void CantAttackRemoveBuffer();
    void ChangeOrderOfOthers(int skillId);
    void CheckIfTurnEnd();
    void StartOtherMove(const SkillPtr& move, bool isPaid);
    void HandleMetronome();
    bool HandleAssistSkill();
    bool PreHandleSpeSkill(std::string& reason);
    bool MeetsCondition(XwCharacterEntity& target);
    bool DoMirrorMove(const XwCharacterEntity& target);
    bool DoSleepTalk();
    bool DoMimic(const XwCharacterEntity& target);
    bool DoMeFirst(const XwCharacterEntity& target);

    // ---- Being hit
    void BeHittedByAttack(XwBullet& bullet);
    void BeHittedByStatus(XwBullet& bullet);
    void BeMissed(XwBullet& bullet);
    bool BeHitElementType(float factor, XwBullet& bullet);
    float BeHitted(XwBullet& bullet);
    std::optional<float> TakeKnockOut(XwBullet& bullet, float damage);
    void BeKnockedOut(XwCharacterEntity& attacker, const XwSkillInfo& move, float damage);
    void BeHitAddBuffer(XwBullet& bullet, float damage);
    void DoHurtAndEscapeSkillEvent(const XwSkillInfo& move);
    int64_t m_behitBulletGuid = 0;  // m_guid of the last bullet that reached it
    bool m_behitMiss = false;

    std::string m_iconName;
    float m_width = 1;
    int m_defaultElement2 = -1;
    int m_hitRate = 100;                              // in percent
    static int XwCharacterEntity::*const s_stages[];  // by Stat
    int m_attackLevelValue = 0, m_defenseLevelValue = 0, m_speAttackLevelValue = 0, m_speDefenseLevelValue = 0;
    int m_speedLevelValue = 0, m_vitalLevelValue = 0, m_accuracyLevelValue = 0, m_evasionLevelValue = 0;

    int64_t m_currHp = 0, m_defaultHp = 0, m_defaultHpLimit = 0;
    int64_t m_hpBeforeBattle = 0;
    int mDeadCount = 0, m_appearTime = 0;
    int m_defaultCharacteristicId = 0;
    int m_currAutoUseSkillIndex = 0;
    int m_crashTurnCount = -1;                  // battle turn in which Crash last took effect
    int m_cureType = 0;                         // ailment that the fruit is used against
    float m_LastProtectBufferRate = 1;          // probability that the next protection works
    Refs<XwCharacterBuffer> m_passiveBuffList;  // from passive moves; never removed
    std::map<int, int> m_counts;

    XW_TEMPLATE(XwCharacterEntity, BaseGameEntity)
};
