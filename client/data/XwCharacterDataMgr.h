// The player's creatures as the server sent them last, the tables of species, and the rules that follow from both.
//
//     const CardPtr card = XwCharacterDataMgr::GetPbCard(id);             // none: the player no longer has it
//     const auto* species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
//     const int power = XwCharacterDataMgr::GetPetPowerNum(*card);
//
// An owned creature is one object for everybody who shows it; updates change it and keep it. Serial ids (Card::id) name
// creatures, species ids (Card::cardId) their kind. Rows that don't exist are none, lists of them are empty.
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
#include "chapters_levels_waves.h"
#include "creature.h"
#include "creature_species.h"
#include "enScaleUI.h"
#include "evolution_nodes_combine_skills.h"

class KitLabel;
class KitProgress;
class KitSprite;
class Object;
class XwUICharacterBaseSlot;

struct XwNewFetterComingInfo {  // two species that share a move, both owned now
    RowPtr<XwLocalCombineSkillInfo> m_skillInfo;
    const XwLocalCharacterInfo *m_firstCharacter, *m_secondCharacter;
};

class XwCharacterDataMgr : public XwSingleton<XwCharacterDataMgr> {
public:
    using Species = XwLocalCharacterInfo;
    using Cards = std::vector<CardPtr>;

    // ---- Vocabulary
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
        E_TYPE_SAFARI_MYTHICAL, E_MAX);  // a species' m_type
    XW_ENUM(MainAttrType,
        E_TYPE_NONE, E_TYPE_LIFE, E_TYPE_PHYSICAL_ATK, E_TYPE_MAGICAL_ATK, E_TYPE_PHYSICAL_DEF, E_TYPE_MAGICAL_DEF,
        E_TYPE_SPEED, E_MAX);
    XW_ENUM(RareType, E_TYPE_SSS, E_TYPE_SS, E_TYPE_S, E_TYPE_A, E_TYPE_B, E_TYPE_C, E_TYPE_MAX);
    XW_ENUM(SexType, E_MALE = 1, E_FEMALE, E_NULL, E_MAX);
    // clang-format on

    // ---- Owned creatures
    Cards m_pbCharacterList;  // new ones come last
    static CardPtr GetPbCard(int64_t id);
    static CardPtr GetPbCardByPetId(int petId);  // the first of a species
    static Cards GetPbCardList(int petId);       // all of a species
    static int GetPbCharacterAmount(int petId);
    static bool IsCharacterExist(int characterKey);  // of any species with this m_cid
    static void RemovePbCard(int64_t id);            // after the server has taken it
    static void SetPbCardRecover(const Card& card);  // full health, full fighting moves, no ailments
    static int GetRemainPetRecoverTimes();           // below 0: some were paid for
    static Cards GetPetRankList();                   // the rarer ones, from m_rare 2 on
    static void ClearServerData();                   // the player leaves

    // As replies tell them. Listeners hear each change while the list is still being applied.
    static void SetPbCharacterList(const std::vector<Card>& cards);  // adds and updates
    static void UpdatePbCharacterList(const Card& card);             // updates
    static void UpdateCardByFetter(const std::vector<Card>& cards);  // updates
    static void UpdateFetterIntimacyList(const CombineSkillInfosSC& bonds);

    // ---- Bonds: moves that two species share
    std::vector<CombineSkillInfo> m_fetterIntimacyList;        // one a group
    std::vector<XwNewFetterComingInfo> m_newFetterComingList;  // to be announced
    static bool IsFetterIntimacyFull(int groupId);
    static int GetFetterSkillLv(int groupId);

    // ---- Equipment that creatures wear
    struct IntersifyData {
        CardPtr BelongPet;
        Equipment CurEquipment;
    };
    static std::vector<IntersifyData> GetAllEquipment();
    static const Equipment* GetCharacterEquipData(int64_t id);
    static const XwLocalItemInfo* GetCardTakeExpendItemInfo(const Card& card);      // the fruit
    static const XwLocalItemInfo* GetCharacterEquipmentItemInfo(const Card& card);  // the carried thing

    // ---- Tables. Lists that stand for themselves are read from here: m_data->m_collectionSysList.
    static const XwConfig<XwLocalCharacterList> m_data;
    static void ResetLocalCharacterNames();  // after a login: the server may want species to be called by rarity
    static const Species* GetLocalCharacter(int id);
    static const Species* GetLocalCharacter(int64_t serId);  // of an owned creature
    static const Species* GetLocalCharacter(const std::string& modelName);
    static const Species& GetLocalHighestCharacter(const Species& species);  // the last form
    static const rec::List<Species>& GetLocalCharacterList();
    static std::vector<const Species*> GetLocalDatasBySerise(int series);  // a family
    static std::string GetLocalCharacterModelName(int id);                 // "" for none, as the next
    static std::string GetLocalCharacterModelName(int64_t serId);
    static int GetCharacterElement1(int id);  // XwVNElementType; -2: no such species
    static int GetCharacterElement2(int id);
    static int GetHandbookTotalAmount();             // species that count for the collection
    static Cards GetMountSameSerisePetCard(int id);  // owned ones of the family, from this form on
    static const XwLocalEnemyInfo* GetLocalEnemyInfo(int id);
    static std::vector<int> GetEnemyIdByPetId(int petId);  // the wild ones of a species
    static const XwLocalPersonality* GetPersonalityInfo(int id);
    // What a personality changes: the name of the stat and its factor.
    struct XwCharacterItemData {
        std::string m_personAbility;
        float m_num = 0;
    };
    static std::vector<XwCharacterItemData> GetCharacterItemListById(int personalityId);

    // ---- Stats and strength. Single precision, in a fixed order: the server and other players reckon the same.
    static XwCharacterAbility GetCharacterAbility(const Card& card);
    static XwCharacterAbility GetCharacterAbility(const Card& card, const Species& species);  // as another form
    static XwCharacterAbility GetCharacterAbility(const Card& card, const XwLocalEnemyInfo& enemy);
    static XwCharacterAbility GetCharacterAbility(int64_t serId);  // empty for none
    static XwCharacterAbility GetCharacterAbility(const Card& card, int level, const XwLocalAbilityInfo* base,
                                                  const AbilityOptions& options = {});
    static int GetPetPowerNum(const Card& card);  // combat power
    static int GetCombatPowerValue(int64_t serId);
    static int GetCombatPowerValue(const XwCharacterAbility& ability);

    // Parts of it, by PBCardAblityType.
    static int GetPersonalAbilityVal(const std::vector<Ability>& list, int type);
    static int GetPbCardAblity(const Card& card, int type);       // individual value
    static int GetPbCardCopyAblity(const Card& card, int type);   // the one that was backed up
    static int GetPbCardHardAbility(const Card& card, int type);  // points from training
    static int GetAbilityByHardValue(int effortValue, int type);
    static XwLocalAbilityInfo CombinBaseAbilityInfo(const Card& card, XwLocalAbilityInfo base);  // its own base values
    static int GetLocalAbilityTotal(const Card& card);                                           // of the base values
    static XwLocalAbilityInfo GetNewAbilityInfo(const Card& card, bool isAwakenAgain);
    static int GetAwakenAgainAbilityTotal(const Card& card);
    static const XwAbilityOldtData* GetOldLocalAbility(int cardId);  // before the last change of the tables
    static int GetOldLocalAbilityTotal(const Card& card);
    static std::array<float, 6> GetCardPStonePropertyList(const Card& card);  // what its stones add
    static std::vector<const XwLocalSuperPetStoneAbility*> ActiveSuperPStoneAbilityList(const Card& card);
    static bool IsActiveSuperPStoneCondition(const XwLocalSuperPetStoneCondition& condition, const Card& card);
    // Equipment: what a level of strengthening makes of a value, and what it adds.
    static float GetEquipmentAbilityValue(float base, float increaseRate, int improveLv);
    static float GetEquipmentImproveValue(float base, float increaseRate, int improveLv);

    // ---- Levels
    static int GetCurrLvNeedExp(int lv);                   // -1: no such level
    static int GetMaxLv();                                 // of the table
    static float LevelUp(Card& card, int exp);             // how many levels it gained, with fractions
    static float NewLevelUp(const Card& card, int exp);    // how many it would
    static float GetCurrCardExpPercent(const Card& card);  // 0 to 1
    static float GetCurrCardHpPercent(const Card& card);
    // Feeding
    struct ExpContext {
        int m_currExp = 0;    // within the level reached
        float m_percent = 0;  // levels gained, with fractions
    };
    static ExpContext ImproveLvUp(Card& card, int exp);
    static ExpContext SimuImproveLvUp(const Card& card, int exp);  // changes nothing
    static int GetImproveCurrNeedExp(const Card& card);            // 0 at the top
    static float GetImproveExpPercent(const Card& card);

    // ---- Made-up creatures
    static Card CreateCardInfo(const XwLocalWaveInfo::EnemyInfo& enemy);
    static Card CreateCardInfo(const Enemy& enemy);
    static Card CreateAniamlTrialCardInfo(const Enemy& enemy, const XwLocalEnemyInfo* row);
    static Card CloneCardInfo(const Card& card, bool isCloneAwakenExp);  // for previews: no serial id, no moves

    // ---- Order of lists
    static Cards SortCardListBySortType(int sortType,
                                        const Cards& cards);  // 0 level, 1 rarity, 2 kind, 3 star; 4 to 7 reversed
    static Cards SortCardListByLv(const Cards& cards, bool reverse = false);
    static Cards SortCardListByStar(const Cards& cards, bool reverse = false);
    static Cards SortCardListByRare(const Cards& cards, bool reverse = false);
    static Cards SortCardListByModel(const Cards& cards, bool reverse = false);
    static Cards SortCardListByPetRank(const Cards& cards);
    static Cards SortForLeaving(const Cards& cards);  // the plainest first, of those the least grown
    static void SortSlotByQuality(Refs<XwUICharacterBaseSlot>& slots);
    static void SortSlotByLv(Refs<XwUICharacterBaseSlot>& slots);
    static void SortSlotByStarLv(Refs<XwUICharacterBaseSlot>& slots);

    // ---- Busy creatures
    static bool IsAllFormationing(const Card& card);  // in any team, in training, on an errand, guarding the guild
    static bool IsAway(int64_t id);                   // on an errand or in a shaft
    static bool IsPetPveFormationing(const Card& card);
    static bool IsConsumable(const Card& card);  // neither busy nor locked

    // ---- Evolution
    static const XwLocalCharacterEvolutionCond* GetEvolutionConditionInfo(int petId);
    static int GetEvolutionNeedLv(int petId);       // -1: no condition
    static int GetEvolutionNeedAwakeLv(int petId);  // 0 then
    static const rec::List<XwLocalCharacterEvolutionCond::ExpendItem>* GetEvolutionExpendItemList(int petId);
    static const XwLocalCharacterEvoNodeCond* GetCharacterEvoNode(int conditionId, int node);
    static std::vector<const XwLocalCharacterEvoNodeAbility*> GetCharacterEvoNodeAbility(int unlockId);
    static int GetCharacterEvoNodeStrengthen(int strengthenId);  // the power it needs
    // Lines of forms, the first form first. UNKNOWN_PET stands for one that is not revealed yet.
    static constexpr int UNKNOWN_PET = 999999;
    static std::vector<int> GetPetModeEvolutionList(int petId);  // as the table tells them, branches left out
    static std::vector<int> GetPetModeNameList(int petId);       // three at most
    static std::vector<int> F_GetAllPetModeNameList(int petId);
    static std::vector<int> F_GetAllPetModeNameListByBranchId(int petId);  // a branch form with what led there
    static std::pair<int, int> IsHaveBranchId(
        const std::vector<int>& line);  // the last branch form, the form before it
    static std::pair<int, std::vector<int>> F_GetBranchList(int petId, const std::vector<int>& line);
    static bool F_IsBranchCard(int petId, const std::vector<int>& line);  // the next form can be chosen

    // ---- Awakening
    static const XwLocalCharacterAwakeCondition* GetLocalAwakeContion(int conditionId, int awakeLv, bool awakenAgain);
    static std::string GetAwakeCondition(const Card& card);
    static int GetCardMaxAwakeLv(int petId, bool awakenAgain);
    static const XwLocalAwakenAgainConditonInfo* GetAwakenAgainCondition(const Card& card);
    static const XwLocalAwakenStageList* GetStageAddData(const Card& card, bool isNextAwake);
    static std::vector<const XwLocalAwakenStageList*> GetAwakenStageListByLv(int stage, int awakeLv, bool awakenAgain);
    static float GetAwakenCoe(const Card& card, const Species& species);
    static const XwLocalAwakenRankShowAbility* GetAwakeRankAbility(int petRank);
    // Crystals: an element is a species' m_elementType1, a rarity its m_rare.
    static std::vector<const XwLocalItemInfo*> GetExpendCryStalItemIdList(int element, int rarity);
    static std::vector<const XwLocalItemInfo*> GetSameQualityCryStalItemIdList(int element,
                                                                               int quality);  // of other elements
    static int GetPropertyCrystalExpendExp(int itemId);
    static int GetReplaceCrystalCount(int itemId);

    // ---- Quality
    static const XwLocalCharacterUpgradeCond* GetCharacterUpgradeCond(int conditionId);
    static const XwLocalCharacterUpgradeAblityList* GetUpgardeAblity(int quality);
    static const rec::List<XwLocalCharacterUpgradeCond::ExpendItem>* GetCharacterUpgradeExpendList(int petId,
                                                                                                   int quality);
    static int GetCharacterUpgradeLv(int petId, int quality);  // -1: no condition

    // ---- Individual values, rolled anew
    static const rec::List<XwLocalCharacterResetInfo::ResetItem>* GetResetItemList(int resetCount);
    static const XwLocalCharacterResetInfo* GetCharacterResetInfo(int stage);
    static int GetResetAblityValueStage(const std::vector<int>& values, const Card& card);  // 0: none reached
    static int GetCurrCharacterMaxReset(const Card& card);
    static const XwLocalCharacterResetInfo* GetCurrCharacterMaxResetInfo(const Card& card);

    // ---- Stars
    static const LocalStarConditionInfo* GetStarConditionInfo(int id);
    static const LocalStarContentInfo* GetStarContentInfo(int id);
    static const LocalStarLvAbilityInfo* GetStarLvAbilityInfo(int id);
    static const LocalStarLevelCostInfo* GetStarLvCostInfo(int id);
    static const LocalStarLvUnlockInfo* GetStarLvUnlockInfo(int id);
    static const LocalStarContentInfo* GetLocalStarContentInfo(const Card& card) {
        return GetLocalStarContentInfo(card, card.star);
    }
    static const LocalStarContentInfo* GetLocalStarContentInfo(const Card& card, int star);
    static int GetCurrStarMaxNode(int star, bool awakenAgain);
    static bool IsNextStarNodeMax(const Card& card);  // the next node completes the star
    static const XwLocalCharacterStarUpgradeAbility* GetStarUpgardeAbility(
        int abilityId);  // the last row for an unknown id
    static const LocalStarLevelCostInfo* GetUnlockSecondCharacteristicCostInfo(int unlockId);

    // ---- Z-crystal slots, which open with the player's level; positions count from 1
    static bool IsZCrystalSlotUnLock(int crystalType, int position);
    static int GetNextLockZCrystalPos(int crystalType);  // -1: all are open
    static int GetNextLockZCrystalNeedLv(int crystalType);

    // ---- Moves
    using GrowSkills = std::vector<const XwLocalCharacterGrowSkillInfo*>;    // learned with the level
    using StudySkills = std::vector<const XwLocalCharacterStudySkillInfo*>;  // taught
    static GrowSkills GetGrowSkillList(int group);
    static GrowSkills GetLockGrowSkillList(int group, int lv);
    static GrowSkills GetUnLockGrowSkillList(int group, int lv);
    static GrowSkills GetUnLockCardLevelUpSkillList(int oldLv, const Card& card);  // since it had that level
    static const XwLocalCharacterGrowSkillInfo* GetGrowSkillBySkillId(int group, int skillId);
    static bool GetGrowSkillForCardId(const Species& species, int skillId);
    static StudySkills GetStudySkillList(int group, int lv = CST_MAX_LV * 100);
    static bool GetStudySkillForCardId(const Species& species, int skillId);
    static std::vector<int> GetCardIdList(int skillId);                     // species that can be taught it
    static std::vector<Skill> SortSkill(const std::vector<Skill>& skills);  // the fighting ones in their order
    static bool IsSkillPPMax(const Card& card);
    static bool IsPveStateMax(const Cards& cards);  // all healthy and rested
    static bool IsPveStateMax();                    // the main team
    static bool CheckIfCharacterSkillCanUpgrade(const Card& card);

    // ---- The pieces of equipment that its kind asks for, by their places, which count from 1
    static const rec::List<XwLocalCharacterUpgradeCond::Equipment>* GetLocalCharacterEquipList(int conditionId);
    static int GetWantedPiece(const Card& card, int place);  // an item, or 0
    static const Equipment* GetWornPiece(const Card& card, int place);
    static int CountMissingPieces(const Card& card);

    // ---- Red dots and summons
    static bool CheckIfHaveEquipmentToUse(const Card& card);
    static bool CheckIfHaveEquipmentToSynthesis(const Card& card);
    static bool CheckIfCanTransfer(const Card& card);  // to the next form
    static bool CheckIfCharacterNeedShowRedPonit(const Card& card);
    static bool CheckIfHeroesBtnNeedShowRedPoint();
    static bool CheckIfCharacterCanSummon();
    static void ProcessCharacterSummonList();                // items have changed: who can be summoned now?
    static inline bool m_staHaveNewSummonCharacter = false;  // to be announced
    static bool IsImprMat(const Card& card);                 // good for nothing but feeding
    static bool IsImprMat(const Species* species);

    // ---- Names and signs. Widgets may be none.
    static std::string GetNameByCard(const Card& card);  // its own or that of its species
    static std::string GetNameByQuality(const Species& species);
    static std::string GetNameByQuality(const std::string& name, int quality);  // with markup
    static void SetNameByQuality(const Card& card, const Ref<KitLabel>& label);
    static void SetNameByQuality(const std::string& name, int quality, const Ref<KitLabel>& label);
    static int GetQualityFrameIndex(int quality);  // the first quality of the same colour: 2 4 7 11 16, or 0
    static std::string GetQualityName(int quality);
    static std::string SetPetRareLabel(int rarity);
    static void SetPetRareLabel(int rarity, const Ref<KitLabel>& label);
    static void SetPetRareLabel(const Card& card, const Ref<KitLabel>& label);
    static void SetPixelPetRareLabel(const Species& species, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite);
    static void SetPixelPetRareLabel(const Card& card, const Ref<KitLabel>& label, const Ref<KitSprite>& sprite);
    static std::string GetPetBGByRare(int rarity);
    static std::string GetPetRankName(int rarity);
    static std::string GetPetRankName(const Card& card);  // another one while it is ill or exhausted
    static std::string GetPetRankName(const XwLocalEnemyInfo& enemy);
    static std::string GetPetRankNameByLocalInfo(const Species& species);
    static std::string GetAttrTypeSpriteName(int attrType);
    static std::string GetAttrTypeText(int attrType);
    static int GetSex(const Card& card);  // SexType
    static void SetSexSprite(const Ref<KitSprite>& sprite, int gender, bool isNullSex);
    static void SetElementSet(const Ref<KitSprite>& sprite, const Ref<KitLabel>& label, int element);
    static void SetElementSet(const Ref<Object>& badge, int element);
    static void SetStatusSet(const Ref<KitSprite>& sprite, int buffId);  // an ailment
    static void SetDebuffBgSpriteName(const Ref<KitSprite>& sprite, int buffId);
    static void SetHpSlider(const Ref<KitProgress>& bar, float share);
    static void SetSmallHpSlider(const Ref<KitProgress>& bar, float share);
    static float F_GetScaleByCardIdAndUI(int petId, enScaleUI place);

private:
    void AnnounceBond(int groupId);

    std::vector<int> m_canSummonList;  // species that could be summoned at some time
    // What is there when the player enters is no news.
    bool m_isFirstCheckSummonCharacter = true, m_isFirstFetterDataComing = true;
};
