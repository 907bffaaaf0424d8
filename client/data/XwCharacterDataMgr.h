// The player's creatures as last sent by the server, the tables of species, and the rules that combine both.
//
//     const CardPtr card = XwCharacterDataMgr::GetPbCard(id);             // null if the player no longer has it
//     const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
//     const int power = XwCharacterDataMgr::GetPetPowerNum(*card);
//
// There is only one object for each of the player's creatures, and updates modify it. Serial ids (Card::id) identify
// creatures, species ids (Card::cardId) their species. Functions that find nothing return null or an empty list.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Enum.h"
#include "Ref.h"
#include "RowPtr.h"
#include "XwCharacterAbility.h"
#include "XwConfig.h"
#include "XwSingleton.h"
#include "combined_moves.h"
#include "creature.h"
#include "enScaleUI.h"
#include "enemy_tables.h"
#include "pets_root.h"
#include "species_tables.h"

class KitLabel;
class KitProgress;
class KitSprite;
class Object;

struct XwNewFetterComingInfo {  // two species with a common move, now both owned
    RowPtr<XwLocalCombineSkillInfo> m_skillInfo;
    RowPtr<XwLocalCharacterInfo> m_firstCharacter, m_secondCharacter;
};

class XwCharacterDataMgr : public XwSingleton<XwCharacterDataMgr> {
public:
    using Species = XwLocalCharacterInfo;
    using Cards = std::vector<CardPtr>;

    // ---- Limits and enumerations
    enum : int {
        CST_MAX_LV = 100,
        CST_MAX_IMPROVE_LV = 5,
        CST_MAX_EQUIPMENT_AMOUNT = 6,
        CST_MAX_STAR_LV = 8,
        CST_MAX_STAR_NODE = 9,
        CST_MAX_QUALITY_LV = 15,
        CST_MAX_BASE_ATTR = 6,
        CST_MAX_FORMATION_VN_AMOUNT = 6,
        CST_MAX_AWAKE_LV = 7,
    };
    // clang-format off
    XW_ENUM(Quality,
        E_WHITE = 1, E_GREEN, E_GREEN_1, E_BLUE, E_BLUE_1, E_BLUE_2, E_PURPLE, E_PURPLE_1, E_PURPLE_2, E_PURPLE_3,
        E_ORANGE, E_ORANGE_1, E_ORANGE_2, E_ORANGE_3, E_ORANGE_4, E_RED, E_RED_1, E_RED_2, E_RED_3, E_RED_4, E_RED_5, E_MAX);
    XW_ENUM(PBCardAblityType, E_HP = 1, E_PHYDMG, E_PHYDEF, E_SPECIAL_DMG, E_SPECIAL_DEF, E_SPEED);  // the six stats
    XW_ENUM(AttrType,
        E_TYPE_PHYSICAL_ATK = 1, E_TYPE_MAGICAL_ATK, E_TYPE_DEFENCE, E_TYPE_SPECIAL, E_TYPE_IMPR_MAT,
        E_TYPE_SAFARI_MYTHICAL, E_MAX);  // XwLocalCharacterInfo::m_type
    XW_ENUM(MainAttrType,
        E_TYPE_NONE, E_TYPE_LIFE, E_TYPE_PHYSICAL_ATK, E_TYPE_MAGICAL_ATK, E_TYPE_PHYSICAL_DEF, E_TYPE_MAGICAL_DEF,
        E_TYPE_SPEED, E_MAX);
    XW_ENUM(RareType, E_TYPE_SSS, E_TYPE_SS, E_TYPE_S, E_TYPE_A, E_TYPE_B, E_TYPE_C, E_TYPE_MAX);
    XW_ENUM(SexType, E_MALE = 1, E_FEMALE, E_NULL, E_MAX);
    // clang-format on

    // ---- Owned creatures
    Cards m_pbCharacterList;  // newest last
    static CardPtr GetPbCard(CreatureId id);
    static CardPtr GetPbCardByPetId(SpeciesId petId);  // the first one of a species
    static Cards GetPbCardList(SpeciesId petId);       // all of a species
    static int GetPbCharacterAmount(SpeciesId petId);
    static bool IsCharacterExist(int characterKey);  // whether the player has any species with this m_cid
    static void RemovePbCard(CreatureId id);         // after the server has removed it
    static void SetPbCardRecover(const Card& card);  // restores health and uses of moves, cures ailments
    static int GetRemainPetRecoverTimes();           // negative if more were bought
    static void ClearServerData();                   // when the player leaves

    // Apply replies. Listeners are called for each change, while the rest of the list hasn't been applied yet.
    static void SetPbCharacterList(const std::vector<Card>& cards);  // adds and updates
    static void UpdateCardByFetter(const std::vector<Card>& cards);  // updates
    static void UpdateFetterIntimacyList(const CombineSkillInfosSC& bonds);

    // ---- Combined moves of two families
    std::vector<CombineSkillInfo> m_fetterIntimacyList;        // one per group
    std::vector<XwNewFetterComingInfo> m_newFetterComingList;  // to be announced
    static bool IsFetterIntimacyFull(int groupId);
    static int GetFetterSkillLv(int groupId);

    // ---- Equipment that creatures wear
    struct IntersifyData {
        CardPtr BelongPet;
        Equipment CurEquipment;
    };
    static std::vector<IntersifyData> GetAllEquipment();
    static RowPtr<XwLocalItemInfo> GetCardTakeExpendItemInfo(const Card& card);      // the fruit that it carries
    static RowPtr<XwLocalItemInfo> GetCharacterEquipmentItemInfo(const Card& card);  // the item that it carries

    // ---- Tables. Lists without a function of their own are read directly: m_data->m_collectionSysList.
    static const XwConfig<XwLocalCharacterList> m_data;
    static void ResetLocalCharacterNames();  // after a login: the server may replace names by rarities
    static RowPtr<Species> GetLocalCharacter(SpeciesId id);
    static RowPtr<Species> GetLocalCharacter(CreatureId serId);  // of one of the player's creatures
    static RowPtr<Species> GetLocalCharacter(const std::string& modelName);
    static const Species& GetLocalHighestCharacter(const Species& species);  // its last form
    static const rec::List<Species>& GetLocalCharacterList();
    static std::vector<const Species*> GetLocalDatasBySerise(int series);  // all species of a family
    static std::string GetLocalCharacterModelName(SpeciesId id);           // "" if unknown, also in the next one
    static std::string GetLocalCharacterModelName(CreatureId serId);
    static int GetCharacterElement1(SpeciesId id);  // XwVNElementType; -2 if the species is unknown
    static int GetCharacterElement2(SpeciesId id);
    static int GetHandbookTotalAmount();  // number of species in the collection
    // The player's creatures of the same family, from this form on.
    static Cards GetMountSameSerisePetCard(SpeciesId id);
    static RowPtr<XwLocalEnemyInfo> GetLocalEnemyInfo(int id);
    static std::vector<int> GetEnemyIdByPetId(SpeciesId petId);  // wild enemies of a species
    static RowPtr<XwLocalPersonality> GetPersonalityInfo(int id);
    // A stat that a personality changes: its name and the factor.
    struct XwCharacterItemData {
        std::string m_personAbility;
        float m_num = 0;
    };
    static std::vector<XwCharacterItemData> GetCharacterItemListById(int personalityId);

    // ---- Stats and combat power. Calculated in single precision and in a fixed order, so that the server and the
    // clients of other players get the same results.
    static XwCharacterAbility GetCharacterAbility(const Card& card);
    static XwCharacterAbility GetCharacterAbility(const Card& card, const Species& species);  // as if in another form
    static XwCharacterAbility GetCharacterAbility(const Card& card, const XwLocalEnemyInfo& enemy);
    static XwCharacterAbility GetCharacterAbility(CreatureId serId);  // zeros if unknown
    static XwCharacterAbility GetCharacterAbility(const Card& card, int level, RowPtr<XwLocalAbilityInfo> base,
                                                  const AbilityOptions& options = {});
    static int GetPetPowerNum(const Card& card);  // combat power
    static int GetCombatPowerValue(CreatureId serId);
    static int GetCombatPowerValue(const XwCharacterAbility& ability);

    // Components of the stats. `type` is a PBCardAblityType.
    static int GetPersonalAbilityVal(const std::vector<Ability>& list, int type);
    static int GetPbCardAblity(const Card& card, int type);  // individual value
    static int GetAbilityByHardValue(int effortValue, int type);
    // Some creatures have base values of their own, which replace those of `base`.
    static XwLocalAbilityInfo CombinBaseAbilityInfo(const Card& card, XwLocalAbilityInfo base);
    static int GetLocalAbilityTotal(const Card& card);  // sum of the base values
    static XwLocalAbilityInfo GetNewAbilityInfo(const Card& card, bool isAwakenAgain);
    static int GetAwakenAgainAbilityTotal(const Card& card);
    static RowPtr<XwAbilityOldtData> GetOldLocalAbility(SpeciesId cardId);  // from before the last change of the tables
    static int GetOldLocalAbilityTotal(const Card& card);
    static std::array<float, 6> GetCardPStonePropertyList(const Card& card);  // bonuses from its stones
    static bool IsActiveSuperPStoneCondition(const XwLocalSuperPetStoneCondition& condition, const Card& card);
    // Equipment: a value after strengthening, and the amount by which strengthening has increased it.
    static float GetEquipmentAbilityValue(float base, float increaseRate, int improveLv);
    static float GetEquipmentImproveValue(float base, float increaseRate, int improveLv);

    // ---- Levels
    static int GetCurrLvNeedExp(int lv);                   // -1 if there is no such level
    static int GetMaxLv();                                 // highest level of the table
    static float LevelUp(Card& card, int exp);             // returns the number of levels gained, with fractions
    static float NewLevelUp(const Card& card, int exp);    // whole levels that it would gain
    static float GetCurrCardExpPercent(const Card& card);  // 0 to 1
    static float GetCurrCardHpPercent(const Card& card);
    // Feeding
    struct ExpContext {
        int m_currExp = 0;    // experience within the level reached
        float m_percent = 0;  // levels gained, with fractions
    };
    static ExpContext ImproveLvUp(Card& card, int exp);
    static ExpContext SimuImproveLvUp(const Card& card, int exp);  // doesn't change the creature
    static int GetImproveCurrNeedExp(const Card& card);            // 0 at the highest level
    static float GetImproveExpPercent(const Card& card);

    // ---- Creatures that aren't the player's: opponents and previews
    static Card CreateCardInfo(const XwLocalWaveInfo::EnemyInfo& enemy);
    static Card CreateCardInfo(const Enemy& enemy);
    static Card CreateAniamlTrialCardInfo(const Enemy& enemy, RowPtr<XwLocalEnemyInfo> row);
    static Card CloneCardInfo(const Card& card, bool isCloneAwakenExp);  // for previews: without serial id and moves

    // ---- Order of lists
    // `sortType`: 0 level, 1 rarity, 2 kind, 3 stars; 4 to 7 are the same, reversed.
    enum SortType : int { BY_LEVEL, BY_RARITY, BY_MODEL, BY_STAR, REVERSED };  // REVERSED is added to another one
    static Cards SortCardListBySortType(int sortType, const Cards& cards);
    static Cards SortCardListByLv(const Cards& cards, bool reverse = false);
    static Cards SortCardListByStar(const Cards& cards, bool reverse = false);
    static Cards SortCardListByRare(const Cards& cards, bool reverse = false);
    static Cards SortCardListByModel(const Cards& cards, bool reverse = false);
    static Cards SortCardListByPetRank(const Cards& cards);
    static Cards SortByValue(const Cards& cards);  // for creatures to give up: the least rare and least raised first

    // ---- Busy creatures
    static bool IsAllFormationing(const Card& card);  // in any team, in training, on an errand, guarding the guild
    static bool IsAway(CreatureId id);                // on an errand or in a mine
    // What the player reads if the creature can't be given up, as it is away, in training or guarding the guild.
    // Otherwise "".
    static std::string GetWork(CreatureId id);
    static bool IsPetPveFormationing(const Card& card);
    static bool IsConsumable(const Card& card);  // neither busy nor locked

    // ---- Evolution
    static RowPtr<XwLocalCharacterEvolutionCond> GetEvolutionConditionInfo(SpeciesId petId);
    static int GetEvolutionNeedLv(SpeciesId petId);       // -1 if there is no condition
    static int GetEvolutionNeedAwakeLv(SpeciesId petId);  // 0 if there is no condition
    static const rec::List<XwLocalCharacterEvolutionCond::ExpendItem>* GetEvolutionExpendItemList(SpeciesId petId);
    static RowPtr<XwLocalCharacterEvoNodeCond> GetCharacterEvoNode(int conditionId, int node);
    static std::vector<const XwLocalCharacterEvoNodeAbility*> GetCharacterEvoNodeAbility(int unlockId);
    static int GetCharacterEvoNodeStrengthen(int strengthenId);  // required combat power
    // Evolution lines as species ids, starting with the first form. UNKNOWN_PET stands for a form that isn't revealed
    // yet.
    static constexpr SpeciesId UNKNOWN_PET = 999999;
    // In the order of the table, without branches.
    static std::vector<SpeciesId> GetPetModeEvolutionList(SpeciesId petId);
    static std::vector<SpeciesId> F_GetAllPetModeNameList(SpeciesId petId);
    // For a branch form, this includes the forms before the branch.
    static std::vector<SpeciesId> F_GetAllPetModeNameListByBranchId(SpeciesId petId);
    // Returns the last branch form and the form before it, or zeros.
    static std::pair<SpeciesId, SpeciesId> IsHaveBranchId(const std::vector<SpeciesId>& line);
    static std::pair<SpeciesId, std::vector<SpeciesId>> F_GetBranchList(SpeciesId petId,
                                                                        const std::vector<SpeciesId>& line);
    // Whether the player can choose the next form.
    static bool F_IsBranchCard(SpeciesId petId, const std::vector<SpeciesId>& line);

    // ---- Awakening
    static RowPtr<XwLocalCharacterAwakeCondition> GetLocalAwakeContion(int conditionId, int awakeLv, bool awakenAgain);
    static int GetCardMaxAwakeLv(SpeciesId petId, bool awakenAgain);
    static RowPtr<XwLocalAwakenAgainConditonInfo> GetAwakenAgainCondition(const Card& card);
    static std::vector<const XwLocalAwakenStageList*> GetAwakenStageListByLv(int stage, int awakeLv, bool awakenAgain);
    static float GetAwakenCoe(const Card& card, const Species& species);
    // Breakfasts for awakening. `element` is a species' m_elementType1, `rarity` its m_rare.
    static std::vector<const XwLocalItemInfo*> GetExpendCryStalItemIdList(int element, int rarity);
    // Breakfasts of other elements.
    static std::vector<const XwLocalItemInfo*> GetSameQualityCryStalItemIdList(int element, int quality);
    static int GetPropertyCrystalExpendExp(int itemId);
    static int GetReplaceCrystalCount(int itemId);

    // ---- Quality
    static RowPtr<XwLocalCharacterUpgradeCond> GetCharacterUpgradeCond(int conditionId);
    static RowPtr<XwLocalCharacterUpgradeAblityList> GetUpgardeAblity(int quality);
    static const rec::List<XwLocalCharacterUpgradeCond::ExpendItem>* GetCharacterUpgradeExpendList(SpeciesId petId,
                                                                                                   int quality);
    static int GetCharacterUpgradeLv(SpeciesId petId, int quality);  // -1 if there is no condition

    // ---- Rerolling individual values
    static const rec::List<XwLocalCharacterResetInfo::ResetItem>* GetResetItemList(int resetCount);
    static RowPtr<XwLocalCharacterResetInfo> GetCharacterResetInfo(int stage);
    static int GetResetAblityValueStage(const std::vector<int>& values, const Card& card);  // 0 if no stage is reached
    static int GetCurrCharacterMaxReset(const Card& card);
    static RowPtr<XwLocalCharacterResetInfo> GetCurrCharacterMaxResetInfo(const Card& card);

    // ---- Stars
    static RowPtr<LocalStarLevelCostInfo> GetStarLvCostInfo(int id);
    static RowPtr<LocalStarLvUnlockInfo> GetStarLvUnlockInfo(int id);
    static RowPtr<LocalStarContentInfo> GetLocalStarContentInfo(const Card& card) {
        return GetLocalStarContentInfo(card, card.star);
    }
    static RowPtr<LocalStarContentInfo> GetLocalStarContentInfo(const Card& card, int star);
    static int GetCurrStarMaxNode(int star, bool awakenAgain);
    static bool IsNextStarNodeMax(const Card& card);  // whether the next node completes the star
    // Returns the last row if the id is unknown.
    static RowPtr<XwLocalCharacterStarUpgradeAbility> GetStarUpgardeAbility(int abilityId);
    static RowPtr<LocalStarLevelCostInfo> GetUnlockSecondCharacteristicCostInfo(int unlockId);

    // ---- Places for set dew, which open with the player's level. Positions start at 1.
    static bool IsZCrystalSlotUnLock(int crystalType, int position);
    static int GetNextLockZCrystalPos(int crystalType);  // -1 if all are open
    static int GetNextLockZCrystalNeedLv(int crystalType);

    // ---- Moves
    using GrowSkills = std::vector<const XwLocalCharacterGrowSkillInfo*>;    // learned at certain levels
    using StudySkills = std::vector<const XwLocalCharacterStudySkillInfo*>;  // taught with items
    static GrowSkills GetGrowSkillList(int group);
    static GrowSkills GetLockGrowSkillList(int group, int lv);
    static GrowSkills GetUnLockGrowSkillList(int group, int lv);
    static GrowSkills GetUnLockCardLevelUpSkillList(int oldLv, const Card& card);  // learned after `oldLv`
    static bool GetGrowSkillForCardId(const Species& species, int skillId);
    static StudySkills GetStudySkillList(int group, int lv = CST_MAX_LV * 100);
    static std::vector<SpeciesId> GetCardIdList(int skillId);               // species that can be taught the move
    static std::vector<Skill> SortSkill(const std::vector<Skill>& skills);  // the moves for battle, in order
    static bool IsSkillPPMax(const Card& card);
    static bool IsPveStateMax(const Cards& cards);  // all with full health, all uses of moves, no ailments
    static bool IsPveStateMax();                    // the main team
    static bool CheckIfCharacterSkillCanUpgrade(const Card& card);

    // ---- The pieces of equipment that the species requires, by slot. Slots start at 1.
    static const rec::List<XwLocalCharacterUpgradeCond::Equipment>* GetLocalCharacterEquipList(int conditionId);
    static int GetRequiredPiece(const Card& card, int place);  // item id; 0 if there is no such slot
    static RowPtr<Equipment> GetWornPiece(const Card& card, int place);
    static int CountMissingPieces(const Card& card);

    // ---- Red dots and summons
    static bool CheckIfHaveEquipmentToUse(const Card& card);
    static bool CheckIfHaveEquipmentToSynthesis(const Card& card);
    static bool CheckIfCanTransfer(const Card& card);  // whether it can evolve
    static bool CheckIfCharacterNeedShowRedPonit(const Card& card);
    static bool CheckIfHeroesBtnNeedShowRedPoint();
    static bool CheckIfCharacterCanSummon();
    static void ProcessCharacterSummonList();  // checks which creatures can be summoned, after items have changed
    static inline bool m_staHaveNewSummonCharacter = false;  // to be announced
    static bool IsImprMat(const Card& card);                 // only useful as food for others
    static bool IsImprMat(RowPtr<Species> species);

    // ---- Names and icons. Widgets may be null.
    static std::string GetNameByCard(const Card& card);  // its own name or that of its species
    static std::string GetNameByQuality(const Species& species);
    static std::string GetNameByQuality(const std::string& name, int quality);  // with markup
    static void SetNameByQuality(const Card& card, const Ref<KitLabel>& label);
    static void SetNameByQuality(const std::string& name, int quality, const Ref<KitLabel>& label);
    static int GetQualityFrameIndex(int quality);  // the first quality with the same colour: 2, 4, 7, 11, 16, or 0
    static std::string GetQualityName(int quality);
    static std::string SetPetRareLabel(int rarity);
    static void SetPetRareLabel(int rarity, const Ref<KitLabel>& label);
    static void SetPetRareLabel(const Card& card, const Ref<KitLabel>& label);
    static void SetPixelPetRareLabel(const Species& species, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite);
    static void SetPixelPetRareLabel(const Card& card, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite);
    static std::string GetPetBGByRare(int rarity);
    static std::string GetPetRankName(int rarity);
    static std::string GetPetRankName(const Card& card);  // another icon if it is ill or exhausted
    static std::string GetPetRankName(const XwLocalEnemyInfo& enemy);
    static std::string GetPetRankNameByLocalInfo(const Species& species);
    static std::string GetAttrTypeSpriteName(int attrType);
    static void SetSexSprite(const Ref<KitSprite>& sprite, int gender, bool isNullSex);
    static void SetElementSet(const Ref<KitSprite>& sprite, const Ref<KitLabel>& label, int element);
    static void SetElementSet(const Ref<Object>& badge, int element);
    static void SetStatusSet(const Ref<KitSprite>& sprite, int buffId);  // icon of an ailment
    static void SetDebuffBgSpriteName(const Ref<KitSprite>& sprite, int buffId);
    static void SetHpSlider(const Ref<KitProgress>& bar, float share);
    static void SetSmallHpSlider(const Ref<KitProgress>& bar, float share);
    static float F_GetScaleByCardIdAndUI(SpeciesId petId, enScaleUI place);

    // Unused: never called, but part of the game's design.
    static Cards GetPetRankList();                        // those with m_rare 2 or higher
    static void UpdatePbCharacterList(const Card& card);  // no-op if the player doesn't have the creature
    static RowPtr<Equipment> GetCharacterEquipData(CreatureId id);
    // `type` is a PBCardAblityType.
    static int GetPbCardCopyAblity(const Card& card, int type);   // backup of the individual value
    static int GetPbCardHardAbility(const Card& card, int type);  // bonus from training
    static std::vector<const XwLocalSuperPetStoneAbility*> ActiveSuperPStoneAbilityList(const Card& card);
    static std::vector<SpeciesId> GetPetModeNameList(SpeciesId petId);  // the evolution line, at most three forms
    static std::string GetAwakeCondition(const Card& card);
    static RowPtr<XwLocalAwakenStageList> GetStageAddData(const Card& card, bool isNextAwake);
    static RowPtr<XwLocalAwakenRankShowAbility> GetAwakeRankAbility(int petRank);
    static RowPtr<LocalStarConditionInfo> GetStarConditionInfo(int id);
    static RowPtr<LocalStarContentInfo> GetStarContentInfo(int id);
    static RowPtr<LocalStarLvAbilityInfo> GetStarLvAbilityInfo(int id);
    static RowPtr<XwLocalCharacterGrowSkillInfo> GetGrowSkillBySkillId(int group, int skillId);
    static bool GetStudySkillForCardId(const Species& species, int skillId);
    static std::string GetAttrTypeText(int attrType);
    static int GetSex(const Card& card);  // SexType

private:
    void AnnounceBond(int groupId);

    std::vector<SpeciesId> m_canSummonList;  // species that could be summoned at some time
    // The first data after a login isn't news for the player.
    bool m_isFirstCheckSummonCharacter = true, m_isFirstFetterDataComing = true;
};
