// The battle under way: what it is, its sides, whose turn it is. All lists go in the order of battle indices.
//
// "Fighting" creatures stand on the field now, fainted ones included while they lie there. "Opponents" of a side are
// those of all others; where a partner's side stands beside it, `addTeammate` says whether it counts.
#pragma once
#include <string>
#include <vector>

#include "XwBattlePlayerEntity.h"
#include "XwInstanceItem.h"
#include "item_stacks_and_rewards.h"

struct FightKind;
struct XwAttackCntx;

class XwBattleDataMgr {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Creatures = Refs<XwCharacterEntity>;
    using Side = Ref<XwBattlePlayerEntity>;
    using Sides = Refs<XwBattlePlayerEntity>;
    using Pools = std::vector<WavePoolPtr>;

    // ---- State
    static inline XwInstanceItem::Info m_currInstanceInfo;  // of this battle or the last one
    static inline bool m_staIsAutoPlay = false;             // the player wants it; ask GetIsAutoPlay
    static inline bool m_staBattleStarted = false;          // turns run
    static inline bool m_staBattleFinished = false;         // it is decided
    static inline int m_staTurnCount = 1;                   // the next one as soon as a turn has begun
    static inline int m_changeVNType = ChangeVnType::E_NONE;
    static inline Sides m_playerEntityList;    // sides
    static inline Sides m_characterPriorityQ;  // who still acts this turn, in order
    static inline int m_SelfBattleIndex = 1, m_SelfPos = 0;
    static inline bool m_delayStartNextRound = false;  // lines want to be read first
    static inline bool m_waitingForTurnEnd = false;
    static inline bool m_isBatonPass = false;  // the player chooses who takes over
    static inline bool m_comesAlone = false;   // the next to come finds nobody: both sides have fallen
    static inline bool m_isEscapeBattle = false, m_battleIsWin = false, m_isLastTimeUsePetball = false;
    static inline bool m_hasGivenUp = false;  // his creatures could have gone on
    static inline bool m_isUseIonDeluge = false;
    static inline int m_isUseAfterYouCount = 0;
    static inline bool m_isInSkillReview = false, m_isAddingExp = false;
    static inline rec::List<ItemMsg> m_battleRewardList;
    static inline std::vector<UsedItem> m_usedItemList;
    static void ResetBattle();  // all of it but what the battle is and what the player wants
    static void Listen();       // abilities, weather, field effects; the sides stand by now, but no creature
    static int GetTextNumber(const char* key);  // a number that stands among the texts; 0: none
    static bool GetIsAutoPlay();
    static void UpdateUsingItem(int itemId, int amount);

    // ---- What kind of battle it is
    static int GetCurrInstanceType() { return m_currInstanceInfo.m_type; }  // XwInstanceType
    static const FightKind& GetKind();
    static const XwLocalNpc* GetCurrNpcInfo() { return m_currInstanceInfo.m_npcInfo; }
    static bool IsPveCurrInstance();
    static bool IsHunt();     // for a creature of the catching zone; who is there may fight others, too
    static bool IsRealPvp();  // over the fight server
    static bool IsRoyalPvp();
    static bool IsTeamPvp();
    static bool IsTeamPve();
    static bool IsMultySide();  // these three: several sides at once, run by their own managers
    static bool IsEnemyUseNewAi();
    // Bosses don't mind some moves and statuses.
    static bool IsImmuneSkill(int skillId, int campType);
    static bool IsImmuneBuff(int buffType, int campType);
    static bool IsGuildPveImmuneCharEquip(int id);  // true: the thing works

    // ---- Turns
    static void TurnStartProc();     // tells everybody, and counts
    static void SortAttacksQueue();  // all sides that don't skip this turn
    static void ResetAttackQueue();
    static void RemoveAttackerQueueByEntity(const Creature& who) {
        if (who) RemoveAttackerQueueByEntity(who->m_playerEntity);
    }
    static void RemoveAttackerQueueByEntity(const Side& side);  // it has acted
    static bool IsCharacterQueueEmpty() { return m_characterPriorityQ.empty(); }
    static bool IsAllAttackersEntityActed();

    // ---- Sides
    static bool AddAndSortPlayerEntity(XwBattlePlayerEntity& side);
    static Side GetPlayerEntityByBattleIndex(int battleIndex);
    static Side GetSelfPlayerEntity();
    static Side GetEnemyPlayerEntity();
    static Side GetPlayerEntityByCamp(int campType);
    static int F_GetSelfBattleIndex();

    // ---- Who fights now
    static const Creatures& GetCharacterListByCamp(int campType);
    static Creatures GetFightingEntityList();
    static Creatures GetFightingEnemyList(int battleIndex, bool addTeammate);  // living opponents
    static Creatures GetCurrRealPvpEnemyList(int battleIndex);
    static Creatures GetCurrOpponentEntityList(
        const XwCharacterEntity& who);                                 // or those who come first, before they are out
    static Creatures GetFightingListWithPartner(const Creature& who);  // living ones of its side and its partner's
    static Creatures GetFightingOurList(int battleIndex);              // of that side alone
    static bool AllHeroAreIdle();
    static bool AllEnemyAreIdle();
    static bool AreAllIdle() { return AllHeroAreIdle() && AllEnemyAreIdle(); }
    static bool AllPlayerAreIdleOrDead();
    static void BrocastMsgToHeroes(int msgId, std::any userData = {});
    static void BrocastMsgToAllEntities(int msgId, std::any userData = {});

    // ---- Who is left
    static Creatures GetInBattleEntityList(int campType);  // all of a side, place by place
    static Creatures GetLeftEntityListByCamp(int campType);
    static Creatures GetLeftEntityListByCamp(const XwCharacterEntity& who);        // of its side
    static Creatures GetLeftEntityListByCampNoExcp(const XwCharacterEntity& who);  // without an ailment
    static Creatures GetLeftEntityListWithPartner(const Creature& who);
    static WavePoolPtr FindUsableWavePool(const Pools& pools);
    static WavePoolPtr FindUsableWavePool(const Pools& pools, int64_t wanted);  // or the first, if that one can't come
    static WavePoolPtr FindUsableWavePool(int battleIndex);
    static Pools FindUsableWavePoolsWithoutSelf(const XwCharacterEntity& who);  // the first of every other side
    static WavePoolPtr FindWavelPoolByEntity(const Creature& who);
    static Creature GetTheLastUsableEnttiy(int battleIndex);
    static WavePoolPtr FindUsableAllelopathyWavePool(int battleIndex, const Creature& opponent,
                                                     const WavePoolPtr& present);
    static bool IsAllelopathy(const Creature& who, const Creature& opponent);  // it has a move that is strong there
    static void UpdateWavePoolState(XwCharacterEntity& who);                   // who was revived can come in again

    // ---- Abilities, things, moves on the field
    static bool IsCurrExistCharacteristic(int ability, const Creature& without = {});
    static Creature GetCurrOpponentByCharacteristic(int ability, int battleIndex);
    static bool IsCurrOpponentExistCharacteristic(int ability, int battleIndex);
    static Creatures GetEntityListByCharacteristic(int ability);
    static bool IsOwerExistCharacteristic(int ability, const Creature& who);  // on its side or its partner's
    static bool IsExistInvalidOppEqupment(const XwCharacterEntity& who);      // an opponent's thing voids its own
    static bool IsExistInvalidOppSecondCharacteristic(const XwCharacterEntity& who);
    static bool IsCurrFieldExistInvalidEquipment();  // one that voids the weather
    static bool IsLastTurnUsedSkillIdSucc(int skillId, const XwCharacterEntity& who);
    static bool RemoveFreezeDebuffByUseSkill(int skillId, XwCharacterEntity& who);

    // ---- Targets: XwBattlePriority::AttackPriority
    static Creatures FindCharacterList(int myPos, int campType, int priority, bool withoutSelf, bool isFindEnemy);
    static Creatures FindCharacterListByPriority(const Creatures& all, int myPos, int priority, bool withoutSelf,
                                                 bool isFindEnemy);  // an enemy may draw the attack on himself
    static Creatures FindProbablyCharacterList(int myPos, int campType, int priority, bool withoutSelf = false);

    // ---- Switching by moves
    static bool OpenCharacterChangeWindowByBatonPass(XwCharacterEntity& who);
    static void ChangeVNByBatonPass(XwCharacterEntity& who, XwCharacterEntity& chosen);  // the player's answer
    static bool AutoChangeCharacterBySkill(int campType, XwCharacterEntity& who);

    // ---- Damage. `tip` is a line for when the hit arrives.
    static float CalcDamage(XwAttackCntx& cntx, std::string& tip);

    // ---- Making creatures. They stand below `parent`, switched off.
    static XwCharacterEntity& CreateCharacter(int standPos, const std::string& modelName, int campType,
                                              const Ref<Object>& parent);

private:
    static void HandleAbilityChange(AbilityLevelType type, int change, XwCharacterEntity& who);
    static void DisposeZSkill(XwAttackCntx& cntx, float& damage);
};
