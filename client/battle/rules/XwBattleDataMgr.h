// State of the current battle, and queries about it. All lists are in the order of battle indices.
//
// "Fighting" creatures are on the field now, including fainted ones that haven't left it yet. "Opponents" are the
// creatures of all other sides, but those of a teammate's side only if `addTeammate` is true.
#pragma once
#include <string>
#include <vector>

#include "BattleInfo.h"
#include "RowPtr.h"
#include "XwBattlePlayerEntity.h"
#include "items.h"

struct FightKind;
struct XwAttackCntx;

// Everything that lasts for one battle.
struct BattleState {
    Refs<XwBattlePlayerEntity> m_playerEntityList;    // all sides
    Refs<XwBattlePlayerEntity> m_characterPriorityQ;  // sides that still have to act this turn, in order
    int m_SelfBattleIndex = 1, m_SelfPos = 0;         // of the player's own side

    // ---- Its progress
    bool m_staBattleStarted = false;   // turns are running
    bool m_staBattleFinished = false;  // the result is decided
    bool m_isRankingShown = false;     // the result of a fight of more than two sides is on the screen
    int m_staTurnCount = 1;            // during a turn already the number of the next one
    bool m_waitingForTurnEnd = false;
    bool m_delayStartNextRound = false;  // leaves the player time to read the report
    int m_changeVNType = ChangeVnType::E_NONE;
    bool m_isBatonPass = false;             // the player's baton pass is under way
    bool m_appearsWithoutOpponent = false;  // the next creature to appear has no opponent yet: both have fainted
    bool m_isUseIonDeluge = false;
    int m_isUseAfterYouCount = 0;

    // Whether one of the "other clients" may take part in this live fight. They don't compute the practice of moves and
    // the rates of equipment, so these don't count then, and weather ends when it does there.
    bool m_isWithOtherClient = false;

    // ---- The player
    std::vector<UsedItem> m_usedItemList;
    bool m_isLastTimeUsePetball = false;
    bool m_isEscapeBattle = false;
    bool m_hasGivenUp = false;  // the losing side gave up or left before all its creatures had fainted
    bool m_battleIsWin = false;
};

struct TargetOptions {
    bool withoutSelf = false;
    bool isFindEnemy = false;  // a taunting creature draws the attack to itself
};

class XwBattleDataMgr {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Creatures = Refs<XwCharacterEntity>;
    using Side = Ref<XwBattlePlayerEntity>;
    using Sides = Refs<XwBattlePlayerEntity>;
    using Pools = std::vector<WavePoolPtr>;

    // ---- State
    static inline BattleState now;                        // `now = {}` begins a new battle
    static inline Ref<Object> m_tempRoot;                 // the open battle scene, null if there is none
    static inline BattleInfo m_currInstanceInfo;          // of the current or the last battle
    static inline rec::List<ItemMsg> m_battleRewardList;  // some fights receive it before they begin
    static inline bool m_staIsAutoPlay = false;           // the player's choice; use GetIsAutoPlay instead
    static inline bool m_isInSkillReview = false;         // a window shows moves without a battle
    static bool IsInBattleScene() { return bool(m_tempRoot); }
    // Subscribes abilities, weather and field effects to the battle's events. Call after creating the sides, before
    // creating the creatures.
    static void Listen();
    static bool GetIsAutoPlay();
    static void UpdateUsingItem(int itemId, int amount);
    static std::vector<UsedItem> TakeUsedItems();  // with the amounts that are left; the next call returns none

    // ---- What kind of battle it is
    static int GetCurrInstanceType() { return m_currInstanceInfo.m_type; }  // XwInstanceType
    static const FightKind& GetKind();
    static RowPtr<XwLocalNpc> GetCurrNpcInfo() { return m_currInstanceInfo.m_npcInfo; }
    static bool IsPveCurrInstance();
    static bool IsFourKing(const std::string& npcModelName);  // one of the four masters
    static bool CanCatch();                                   // whether bells work
    static bool IsRealPvp();                                  // live fight of two players, or IsMultySide()
    static bool IsRoyalPvp();
    static bool IsTeamPvp();
    static bool IsTeamPve();
    static bool IsMultySide();  // one of the three above, run by managers for more than two sides
    static bool IsEnemyUseNewAi();
    // Bosses are immune to some moves and statuses.
    static bool IsImmuneSkill(int skillId, int campType);
    static bool IsImmuneBuff(int buffType, int campType);
    // Some abilities and items don't work in fights that count the damage.
    static bool IsGuildWarNotSupportItemAndAbility(int id);
    static bool IsGuildPveImmuneCharEquip(int id) { return !IsGuildWarNotSupportItemAndAbility(id); }

    // ---- Turns
    static void TurnStartProc();     // sends the event and counts the turn
    static void SortAttacksQueue();  // fills the queue with the sides that don't skip this turn
    static void ResetAttackQueue();
    static void RemoveAttackerQueueByEntity(const Creature& who) {
        if (who) RemoveAttackerQueueByEntity(who->m_playerEntity);
    }
    static void RemoveAttackerQueueByEntity(const Side& side);  // after it has acted
    static bool IsCharacterQueueEmpty() { return now.m_characterPriorityQ.empty(); }

    // ---- Sides
    static bool AddAndSortPlayerEntity(XwBattlePlayerEntity& side);
    static Side GetPlayerEntityByBattleIndex(int battleIndex);
    static Side GetSelfPlayerEntity();
    static Side GetEnemyPlayerEntity();
    static Side GetPlayerEntityByCamp(int campType);
    static int F_GetSelfBattleIndex();

    // ---- Creatures on the field
    static const Creatures& GetCharacterListByCamp(int campType);
    static Creatures GetFightingEntityList();
    static Creatures GetFightingEnemyList(int battleIndex, bool addTeammate);  // living opponents
    static Creatures GetCurrRealPvpEnemyList(int battleIndex);
    // Living opponents; if there are none yet, those that will come first.
    static Creatures GetCurrOpponentEntityList(const XwCharacterEntity& who);
    static Creatures GetFightingListWithPartner(const Creature& who);  // living ones of its side and its teammate's
    static Creatures GetFightingOurList(int battleIndex);              // living ones of this side
    static bool AllHeroAreIdle();
    static bool AllEnemyAreIdle();
    static bool AreAllIdle() { return AllHeroAreIdle() && AllEnemyAreIdle(); }
    static void BrocastMsgToHeroes(int msgId, std::any userData = {});
    static void BrocastMsgToAllEntities(int msgId, std::any userData = {});

    // ---- Creatures that are left
    static Creatures GetInBattleEntityList(int campType);  // all of a side, also fainted ones, in team order
    static Creatures GetLeftEntityListByCamp(int campType);
    static Creatures GetLeftEntityListByCamp(const XwCharacterEntity& who);        // of its side
    static Creatures GetLeftEntityListByCampNoExcp(const XwCharacterEntity& who);  // those without an ailment
    static Creatures GetLeftEntityListWithPartner(const Creature& who);
    static WavePoolPtr FindUsableWavePool(const Pools& pools);
    // With the creature whose id is `wanted`, or the first usable one if that creature can't come.
    static WavePoolPtr FindUsableWavePool(const Pools& pools, int64_t wanted);
    static WavePoolPtr FindUsableWavePool(int battleIndex);
    static Pools FindUsableWavePoolsWithoutSelf(const XwCharacterEntity& who);  // one of each other side
    static WavePoolPtr FindWavelPoolByEntity(const Creature& who);
    static Creature GetTheLastUsableEnttiy(int battleIndex);
    static WavePoolPtr FindUsableAllelopathyWavePool(int battleIndex, const Creature& opponent,
                                                     const WavePoolPtr& present);
    static bool IsAllelopathy(const Creature& who, const Creature& opponent);  // has a strong move against it
    static void UpdateWavePoolState(XwCharacterEntity& who);                   // lets a revived creature come in again

    // ---- Abilities, items and moves on the field
    static bool IsCurrExistCharacteristic(int ability, const Creature& without = {});
    static Creature GetCurrOpponentByCharacteristic(int ability, int battleIndex);
    static bool IsCurrOpponentExistCharacteristic(int ability, int battleIndex);
    static Creatures GetEntityListByCharacteristic(int ability);
    static bool IsOwerExistCharacteristic(int ability, const Creature& who);  // on its side or its teammate's
    static bool IsExistInvalidOppEqupment(const XwCharacterEntity& who);      // an opponent's item disables its own
    static bool IsExistInvalidOppSecondCharacteristic(const XwCharacterEntity& who);
    static bool IsCurrFieldExistInvalidEquipment();  // an item that suppresses the weather
    static bool IsLastTurnUsedSkillIdSucc(int skillId, const XwCharacterEntity& who);
    static bool RemoveFreezeDebuffByUseSkill(int skillId, XwCharacterEntity& who);

    // ---- Targets. `priority` is an XwBattlePriority::AttackPriority.
    static Creatures FindCharacterList(int myPos, int campType, int priority, const TargetOptions& options = {});
    static Creatures FindCharacterListByPriority(const Creatures& all, int myPos, int priority,
                                                 const TargetOptions& options = {});
    static Creatures FindProbablyCharacterList(int myPos, int campType, int priority, bool withoutSelf = false);

    // ---- Switching by moves. The course of the battle waits for it.
    static bool IsAskingForNext();  // the player must choose the creature that comes in next
    static bool IsSwitching();      // a creature is being replaced, or the player is being asked for the next one
    static bool ForceToChangeVN(int campType, int skillId);  // drives a creature off; returns false if the move fails
    static bool OpenCharacterChangeWindowByBatonPass(XwCharacterEntity& who);
    static void ChangeVNByBatonPass(XwCharacterEntity& who, XwCharacterEntity& chosen);  // with the player's choice
    static bool AutoChangeCharacterBySkill(int campType, XwCharacterEntity& who);

    // ---- Damage. `tip` receives the text key of a report line to print when the hit arrives.
    static float CalcDamage(XwAttackCntx& cntx, std::string& tip);
    // Returns the average damage of one hit of the move, regardless of most abilities. Changes nothing and draws no
    // random numbers.
    static float EstimateDamage(XwCharacterEntity& attacker, const XwSkillInfo& move, XwCharacterEntity& target);

    // ---- Creating creatures, as inactive children of `parent`
    static XwCharacterEntity& CreateCharacter(int standPos, const std::string& modelName, int campType,
                                              const Ref<Object>& parent);

    // Unused: never called, but part of the game's design.
    static bool IsAllAttackersEntityActed();
    static bool AllPlayerAreIdleOrDead();

private:
    static void HandleAbilityChange(AbilityLevelType type, int change, XwCharacterEntity& who);
    static void DisposeZSkill(XwAttackCntx& cntx, float& damage);
};
