#include "CardPtr.h"
#include "KitWidgets.h"
#include "battle_common.h"
#include "Pending.h"
#include "PropertyItem.h"
#include "XwAvatarMgr.h"
#include "XwAwakePopupList.h"
#include "XwCharacterAbility.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRecoverData.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwCharacterUnLockSkillData.h"
#include "XwCheckFieldCardBtnMgr.h"
#include "XwFetterWin.h"
#include "XwTeamsData.h"
#include "XwUIAvatarAnimation.h"
#include "XwUIBaseSlot.h"
#include "XwUICharacterBaseItem.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUICharacterIconSet.h"
#include "XwUICharacterSlots.h"
#include "XwUIPixelAvatarAnimation.h"
#include "XwUITeamBaseSlot.h"
#include "enScaleUI.h"

XW_COMPONENT(PropertyItem)
XW_COMPONENT(XwCheckFieldCardBtnMgr)
XW_COMPONENT(XwUIAvatarAnimation)
XW_COMPONENT(XwUIOpenAni)
XW_COMPONENT(XwUICharacterBaseSlot)
XW_COMPONENT(XwUICharacterIconSet)
XW_COMPONENT(XwUICharacterReviewSlot)
XW_COMPONENT(XwUICharacterCollectedSlot)
XW_COMPONENT(XwUITrainingCharacterSlot)
XW_COMPONENT(XwUICharacterShinningExcSlot)
XW_COMPONENT(XwUICharacterShinningMatSlot)
XW_COMPONENT(XwUICharacterHandbookSlot)
XW_COMPONENT(XwUICharacterMercenarySlot)
XW_COMPONENT(XwUICharacterEnemySlot)
XW_COMPONENT(XwUIPixelAvatarAnimation)
XW_COMPONENT(XwUITeamBaseSlot)
XW_COMPONENT(XwUIBaseSlot)

// clang-format off
[[gnu::weak]] Ref<PropertyItem> PropertyItem::Create(const Ref<Object>&, int, float) { return PENDING(); }
[[gnu::weak]] void PropertyItem::Init(int) { PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAvatar(int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAvatar(int64_t, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAvatar(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAvatarWithEffects(int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAvatarWithEffects(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateOpenAniAvatar(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatar(int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatar(int64_t, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatar(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatarWithAnimation(int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatarWithAnimation(int64_t, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateUiAvatarWithAnimation(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateBlackAvatar(int, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwAvatarMgr::CreateAppearence(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] bool XwAvatarMgr::IsMainHero(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwAvatarMgr::CreateHeroUiAvatar(const std::string&, const Ref<KitTexture>&) { PENDING(); }
[[gnu::weak]] void XwAvatarMgr::CreateHeroUiWithMount(const std::string&, int, const Ref<KitTexture>&) { PENDING(); }
[[gnu::weak]] void XwAvatarMgr::CreateAvatarSlide(int, const Ref<KitTexture>&) { PENDING(); }
[[gnu::weak]] void XwAvatarMgr::CreateAvatarSlide(const std::string&, const Ref<KitTexture>&) { PENDING(); }
[[gnu::weak]] std::string XwAvatarMgr::GetAvatarResName(const std::string&) { return PENDING(); }
[[gnu::weak]] Ref<XwUIPopupList> XwAwakePopupList::CreateCardListSort(Callback<int>, const Ref<Object>&, Vec3, int) { return PENDING(); }
[[gnu::weak]] void XwCharacterAbility::SetData(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] CardPtr XwCharacterDataMgr::GetPbCardByPetId(int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::GetPbCardList(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPbCharacterAmount(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsCharacterExist(int) { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::RemovePbCard(int64_t) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPbCardRecover(const Card&) { PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetRemainPetRecoverTimes() { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::GetPetRankList() { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::ClearServerData() { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPbCharacterList(const std::vector<Card>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::UpdatePbCharacterList(const Card&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::UpdateCardByFetter(const std::vector<Card>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::UpdateFetterIntimacyList(const CombineSkillInfosSC&) { PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsFetterIntimacyFull(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetFetterSkillLv(int) { return PENDING(); }
[[gnu::weak]] std::vector<XwCharacterDataMgr::IntersifyData> XwCharacterDataMgr::GetAllEquipment() { return PENDING(); }
[[gnu::weak]] const Equipment* XwCharacterDataMgr::GetCharacterEquipData(int64_t) { return PENDING(); }
[[gnu::weak]] const XwLocalItemInfo* XwCharacterDataMgr::GetCardTakeExpendItemInfo(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalItemInfo* XwCharacterDataMgr::GetCharacterEquipmentItemInfo(const Card&) { return PENDING(); }
[[gnu::weak]] const XwCharacterDataMgr::Species* XwCharacterDataMgr::GetLocalCharacter(const std::string&) { return PENDING(); }
[[gnu::weak]] const XwCharacterDataMgr::Species& XwCharacterDataMgr::GetLocalHighestCharacter(const Species&) { return PENDING(); }
[[gnu::weak]] std::vector<const XwCharacterDataMgr::Species*> XwCharacterDataMgr::GetLocalDatasBySerise(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwCharacterDataMgr::Species*> XwCharacterDataMgr::GetAreaPetInfoList() { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetLocalCharacterModelName(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetLocalCharacterModelName(int64_t) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCharacterElement1(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCharacterElement2(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetHandbookTotalAmount() { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::GetMountSameSerisePetCard(int) { return PENDING(); }
[[gnu::weak]] const XwLocalEnemyInfo* XwCharacterDataMgr::GetLocalEnemyInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::GetEnemyIdByPetId(int) { return PENDING(); }
[[gnu::weak]] const XwLocalPersonality* XwCharacterDataMgr::GetPersonalityInfo(int) { return PENDING(); }
[[gnu::weak]] std::vector<XwCharacterDataMgr::XwCharacterItemData> XwCharacterDataMgr::GetCharacterItemListById(int) { return PENDING(); }
[[gnu::weak]] XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card&) { return PENDING(); }
[[gnu::weak]] XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card&, const Species&) { return PENDING(); }
[[gnu::weak]] XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card&, const XwLocalEnemyInfo&) { return PENDING(); }
[[gnu::weak]] XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(int64_t) { return PENDING(); }
[[gnu::weak]] XwCharacterAbility XwCharacterDataMgr::GetCharacterAbility(const Card&, int, const XwLocalAbilityInfo&, const AbilityOptions&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPetPowerNum(const Card&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCombatPowerValue(int64_t) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCombatPowerValue(const XwCharacterAbility&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPersonalAbilityVal(const std::vector<Ability>&, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPbCardAblity(const Card&, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPbCardCopyAblity(const Card&, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPbCardHardAbility(const Card&, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetAbilityByHardValue(int, int) { return PENDING(); }
[[gnu::weak]] XwLocalAbilityInfo XwCharacterDataMgr::CombinBaseAbilityInfo(const Card&, XwLocalAbilityInfo) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetLocalAbilityTotal(const Card&) { return PENDING(); }
[[gnu::weak]] XwLocalAbilityInfo XwCharacterDataMgr::GetNewAbilityInfo(const Card&, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetAwakenAgainAbilityTotal(const Card&) { return PENDING(); }
[[gnu::weak]] const XwAbilityOldtData* XwCharacterDataMgr::GetOldLocalAbility(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetOldLocalAbilityTotal(const Card&) { return PENDING(); }
[[gnu::weak]] std::array<float, 6> XwCharacterDataMgr::GetCardPStonePropertyList(const Card&) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalSuperPetStoneAbility*> XwCharacterDataMgr::ActiveSuperPStoneAbilityList(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsActiveSuperPStoneCondition(const XwLocalSuperPetStoneCondition&, const Card&) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetEquipmentAbilityValue(float, float, int) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetEquipmentImproveValue(float, float, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCurrLvNeedExp(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetMaxLv() { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsCharacterLvIsMax(const Card&) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::LevelUp(Card&, int) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::NewLevelUp(const Card&, int) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetCurrCardExpPercent(const Card&) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetCurrCardHpPercent(const Card&) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::ExpContext XwCharacterDataMgr::ImproveLvUp(Card&, int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::ExpContext XwCharacterDataMgr::SimuImproveLvUp(const Card&, int) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterImproveCond* XwCharacterDataMgr::GetImproveCondition(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetImproveCurrNeedExp(const Card&) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetImproveExpPercent(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalAwakenExpList* XwCharacterDataMgr::GetBeEatExp(int) { return PENDING(); }
[[gnu::weak]] Card XwCharacterDataMgr::CreateCardInfo(const XwLocalWaveInfo::EnemyInfo&) { return PENDING(); }
[[gnu::weak]] Card XwCharacterDataMgr::CreateCardInfo(const Enemy&) { return PENDING(); }
[[gnu::weak]] Card XwCharacterDataMgr::CreateAniamlTrialCardInfo(const Enemy&, const XwLocalEnemyInfo*) { return PENDING(); }
[[gnu::weak]] Card XwCharacterDataMgr::CloneCardInfo(const Card&, bool) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListBySortType(int, const Cards&) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListByLv(const Cards&, bool) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListByStar(const Cards&, bool) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListByRare(const Cards&, bool) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListByModel(const Cards&, bool) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::Cards XwCharacterDataMgr::SortCardListByPetRank(const Cards&) { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SortSlotByQuality(Refs<XwUICharacterBaseSlot>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SortSlotByLv(Refs<XwUICharacterBaseSlot>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SortSlotByStarLv(Refs<XwUICharacterBaseSlot>&) { PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsAllFormationing(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsPetPveFormationing(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsConsumable(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterEvolutionCond* XwCharacterDataMgr::GetEvolutionConditionInfo(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetEvolutionNeedLv(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetEvolutionNeedAwakeLv(int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalCharacterEvolutionCond::ExpendItem>* XwCharacterDataMgr::GetEvolutionExpendItemList(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterEvoNodeCond* XwCharacterDataMgr::GetCharacterEvoNode(int, int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalCharacterEvoNodeAbility*> XwCharacterDataMgr::GetCharacterEvoNodeAbility(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCharacterEvoNodeStrengthen(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::GetPetModeEvolutionList(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::GetPetModeNameList(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::F_GetAllPetModeNameList(int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::F_GetAllPetModeNameListByBranchId(int) { return PENDING(); }
[[gnu::weak]] std::pair<int, int> XwCharacterDataMgr::IsHaveBranchId(const std::vector<int>&) { return PENDING(); }
[[gnu::weak]] std::pair<int, std::vector<int>> XwCharacterDataMgr::F_GetBranchList(int, const std::vector<int>&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::F_IsBranchCard(int, const std::vector<int>&) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterAwakeCondition* XwCharacterDataMgr::GetLocalAwakeContion(int, int, bool) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetAwakeCondition(const Card&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCardMaxAwakeLv(int, bool) { return PENDING(); }
[[gnu::weak]] const XwLocalAwakenAgainConditonInfo* XwCharacterDataMgr::GetAwakenAgainCondition(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalAwakenStageList* XwCharacterDataMgr::GetStageAddData(const Card&, bool) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalAwakenStageList*> XwCharacterDataMgr::GetAwakenStageListByLv(int, int, bool) { return PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::GetAwakenCoe(const Card&, const Species&) { return PENDING(); }
[[gnu::weak]] const XwLocalAwakenRankShowAbility* XwCharacterDataMgr::GetAwakeRankAbility(int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalItemInfo*> XwCharacterDataMgr::GetExpendCryStalItemIdList(int, int) { return PENDING(); }
[[gnu::weak]] std::vector<const XwLocalItemInfo*> XwCharacterDataMgr::GetSameQualityCryStalItemIdList(int, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetPropertyCrystalExpendExp(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetReplaceCrystalCount(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterUpgradeCond* XwCharacterDataMgr::GetCharacterUpgradeCond(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterUpgradeAblityList* XwCharacterDataMgr::GetUpgardeAblity(int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalCharacterUpgradeCond::ExpendItem>* XwCharacterDataMgr::GetCharacterUpgradeExpendList(int, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCharacterUpgradeLv(int, int) { return PENDING(); }
[[gnu::weak]] const rec::List<XwLocalCharacterResetInfo::ResetItem>* XwCharacterDataMgr::GetResetItemList(int) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterResetInfo* XwCharacterDataMgr::GetCharacterResetInfo(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetResetAblityValueStage(const std::vector<int>&, const Card&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCurrCharacterMaxReset(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterResetInfo* XwCharacterDataMgr::GetCurrCharacterMaxResetInfo(const Card&) { return PENDING(); }
[[gnu::weak]] const LocalStarConditionInfo* XwCharacterDataMgr::GetStarConditionInfo(int) { return PENDING(); }
[[gnu::weak]] const LocalStarContentInfo* XwCharacterDataMgr::GetStarContentInfo(int) { return PENDING(); }
[[gnu::weak]] const LocalStarLvAbilityInfo* XwCharacterDataMgr::GetStarLvAbilityInfo(int) { return PENDING(); }
[[gnu::weak]] const LocalStarLevelCostInfo* XwCharacterDataMgr::GetStarLvCostInfo(int) { return PENDING(); }
[[gnu::weak]] const LocalStarLvUnlockInfo* XwCharacterDataMgr::GetStarLvUnlockInfo(int) { return PENDING(); }
[[gnu::weak]] const LocalStarContentInfo* XwCharacterDataMgr::GetLocalStarContentInfo(const Card&, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetCurrStarMaxNode(int, bool) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsNextStarNodeMax(const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterStarUpgradeAbility* XwCharacterDataMgr::GetStarUpgardeAbility(int) { return PENDING(); }
[[gnu::weak]] const LocalStarLevelCostInfo* XwCharacterDataMgr::GetUnlockSecondCharacteristicCostInfo(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsZCrystalSlotUnLock(int, int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetNextLockZCrystalPos(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetNextLockZCrystalNeedLv(int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::GrowSkills XwCharacterDataMgr::GetGrowSkillList(int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::GrowSkills XwCharacterDataMgr::GetLockGrowSkillList(int, int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::GrowSkills XwCharacterDataMgr::GetUnLockGrowSkillList(int, int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::GrowSkills XwCharacterDataMgr::GetUnLockCardLevelUpSkillList(int, const Card&) { return PENDING(); }
[[gnu::weak]] const XwLocalCharacterGrowSkillInfo* XwCharacterDataMgr::GetGrowSkillBySkillId(int, int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::GetGrowSkillForCardId(const Species&, int) { return PENDING(); }
[[gnu::weak]] XwCharacterDataMgr::StudySkills XwCharacterDataMgr::GetStudySkillList(int, int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::GetStudySkillForCardId(const Species&, int) { return PENDING(); }
[[gnu::weak]] std::vector<int> XwCharacterDataMgr::GetCardIdList(int) { return PENDING(); }
[[gnu::weak]] std::vector<Skill> XwCharacterDataMgr::SortSkill(const std::vector<Skill>&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsSkillPPMax(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsPveStateMax(const Cards&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsPveStateMax() { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfCharacterSkillCanUpgrade(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfHaveEquipmentToUse(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfHaveEquipmentToSynthesis(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfCanTransfer(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfCharacterNeedShowRedPonit(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfHeroesBtnNeedShowRedPoint() { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::CheckIfCharacterCanSummon() { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::ProcessCharacterSummonList() { PENDING(); }
[[gnu::weak]] const rec::List<XwLocalCharacterUpgradeCond::Equipment>* XwCharacterDataMgr::GetLocalCharacterEquipList(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsImprMat(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterDataMgr::IsImprMat(const Species*) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetNameByCard(const Card&) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetNameByQuality(const Species&) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetNameByQuality(const std::string&, int) { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetNameByQuality(const Card&, const Ref<KitLabel>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetNameByQuality(const std::string&, int, const Ref<KitLabel>&) { PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetQualityFrameIndex(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetQualityName(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::SetPetRareLabel(int) { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPetRareLabel(int, const Ref<KitLabel>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPetRareLabel(const Card&, const Ref<KitLabel>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPixelPetRareLabel(const Species&, const Ref<KitLabel>&, const Ref<KitSprite>&) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetPixelPetRareLabel(const Card&, const Ref<KitLabel>&, const Ref<KitSprite>&) { PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetPetBGByRare(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetPetRankName(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetPetRankName(const Card&) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetPetRankName(const XwLocalEnemyInfo&) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetPetRankNameByLocalInfo(const Species&) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetAttrTypeSpriteName(int) { return PENDING(); }
[[gnu::weak]] std::string XwCharacterDataMgr::GetAttrTypeText(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetSex(const Card&) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetSex(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetSexSprite(const Ref<KitSprite>&, int, bool) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetElementSet(const Ref<KitSprite>&, const Ref<KitLabel>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetElementSet(const Ref<Object>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetStatusSet(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetDebuffBgSpriteName(const Ref<KitSprite>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetHpSlider(const Ref<KitProgress>&, float) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetSmallHpSlider(const Ref<KitProgress>&, float) { PENDING(); }
[[gnu::weak]] void XwCharacterDataMgr::SetEmoji(const Refs<KitQuad>&, int) { PENDING(); }
[[gnu::weak]] float XwCharacterDataMgr::F_GetScaleByCardIdAndUI(int, enScaleUI) { return PENDING(); }
[[gnu::weak]] int XwCharacterDataMgr::GetDistanType(int) { return PENDING(); }
[[gnu::weak]] void XwCharacterRecoverData::SetUseReciverTimes(const CardDataSC&) { PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckSpriteBtnRedPoint() { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckChooseCardItemRedPoint(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckUpgradeQualityRedPoint(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckCanEvolution(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckUpgradeStarRedPoint(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckAwakenRedPoint(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CheckSelfValueRedPoint(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::IsMaxStar(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::HaveEnoughItem(const XwLocalCharacterAwakeCondition&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterRedPointDataMgr::CanSynthesis(const Card&, const XwLocalCharacterAwakeCondition&) { return PENDING(); }
[[gnu::weak]] std::vector<CardPtr> XwCharacterRedPointDataMgr::GetExpendAwakeCard(const Card&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterUnLockSkillData::IsUnLockSkill(int, Card&) { return PENDING(); }
[[gnu::weak]] void XwCheckFieldCardBtnMgr::UpdateRedPoint(const CardPtr&) { PENDING(); }
[[gnu::weak]] void XwCheckFieldCardBtnMgr::Enabled() { PENDING(); }
[[gnu::weak]] void XwCheckFieldCardBtnMgr::Disabled() { PENDING(); }
[[gnu::weak]] void XwCheckFieldCardBtnMgr::OnCardChanged(const Card&) { PENDING(); }
[[gnu::weak]] void XwCheckFieldCardBtnMgr::AddItemUpdatePoint() { PENDING(); }
[[gnu::weak]] void XwFetterWin::CreateWin() { PENDING(); }
[[gnu::weak]] XwTeamsData::Cards XwTeamsData::TeamInfo::GetCardList() const { return PENDING(); }
[[gnu::weak]] int XwTeamsData::TeamInfo::GetHeroAmount() const { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::TeamInfo::Contains(int64_t) const { return PENDING(); }
[[gnu::weak]] int XwTeamsData::TeamInfo::GetCombatPower() const { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::TeamInfo::IsChanged() const { return PENDING(); }
[[gnu::weak]] Formation XwTeamsData::TeamInfo::PackData() const { return PENDING(); }
[[gnu::weak]] Formation XwTeamsData::TeamInfo::PackData(const Cards&) const { return PENDING(); }
[[gnu::weak]] void XwTeamsData::TeamInfo::UpdateCacheData(int, int64_t) { PENDING(); }
[[gnu::weak]] void XwTeamsData::TeamInfo::UpdateRealData() { PENDING(); }
[[gnu::weak]] void XwTeamsData::SetTeams(const GetFormationsSC&) { PENDING(); }
[[gnu::weak]] void XwTeamsData::UpdateAllRealData() { PENDING(); }
[[gnu::weak]] void XwTeamsData::ParseFormationInfo(TeamInfo&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwTeamsData::UpdateCacheData(int, int, int64_t) { PENDING(); }
[[gnu::weak]] bool XwTeamsData::CheckAndSendUpdateFormationReq() { return PENDING(); }
[[gnu::weak]] XwTeamsData::TakenOff XwTeamsData::TakeOffPveTeam(const Cards&) { return PENDING(); }
[[gnu::weak]] XwTeamsData::Cards XwTeamsData::GetTeamPveCardList() { return PENDING(); }
[[gnu::weak]] XwTeamsData::Cards XwTeamsData::GetCardList(const Formation&) { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::IsInFormation(int64_t) { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::IsInCurrSelectedFormation(int64_t) { return PENDING(); }
[[gnu::weak]] int XwTeamsData::GetTeamsCombatPower(int) { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::IsPveFormationUsable() { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::IsPveFormationDataLegal() { return PENDING(); }
[[gnu::weak]] bool XwTeamsData::IsPveExistSkill(int) { return PENDING(); }
[[gnu::weak]] void XwTeamsData::SetCurrSelectedTeamType(int) { PENDING(); }
[[gnu::weak]] bool XwTeamsData::CheckIfCanModifyPvpFormation() { return PENDING(); }
[[gnu::weak]] void XwTeamsData::SetOldTeamCardList(int, const Cards&) { PENDING(); }
[[gnu::weak]] XwTeamsData::TeamInfo* XwTeamsData::GetTeam(int) { return PENDING(); }
[[gnu::weak]] void XwUIAvatarAnimation::Enabled() { PENDING(); }
[[gnu::weak]] void XwUIOpenAni::Started() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseItem::DoEvolve(int) { PENDING(); }
[[gnu::weak]] int64_t XwUICharacterBaseItem::GetItemSerId() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetCardId() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetClassId() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetLv() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetStarLv() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetAwakeLv() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetImproveLv() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetQuality() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetRare() const { return PENDING(); }
[[gnu::weak]] int XwUICharacterBaseItem::GetAttrType() const { return PENDING(); }
[[gnu::weak]] Ref<XwUICharacterBaseSlot> XwUICharacterBaseSlot::Create(const CardPtr&, const Ref<Object>&, bool) { return PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Create(const CardPtr&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Create(const Card&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Create(int) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Create(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::UpdateIconSet() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Clear() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::ShowEmpty() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideNameLabel(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideLvLabel(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideStars(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideAdvance(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideImproveLv(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideRankIcon(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideIsNewSprite(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideMaskSprite(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::HideAll() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::ActiveIconSet(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::SetLvLabelText(int) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::UpdateLvLabelText() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::SetStatusSprite(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::SetMaskSprite(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::GrayIcon(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::GreyIconSet(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::GreyIconSet(int64_t, bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::SetTranslucent(float) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::F_SetBG1ByCard(const Card&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::SetBG(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::CreateIconSet() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Created() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::Clicked() { PENDING(); }
[[gnu::weak]] void XwUICharacterBaseSlot::LongPressed(bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetData(const XwUICharacterBaseItem&, SlotType) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetLvLabel(int) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetStar(int, bool) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetQuality(int) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetAwakenAgain(const Card&) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::SetStatusSprite(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUICharacterIconSet::GrayIcon(bool) { PENDING(); }
[[gnu::weak]] Ref<XwUICharacterReviewSlot> XwUICharacterReviewSlot::CreateByCardInfo(const CardPtr&, bool, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<XwUICharacterReviewSlot> XwUICharacterReviewSlot::CreateByCardInfo(const Card&, bool, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<XwUICharacterReviewSlot> XwUICharacterReviewSlot::CreateByCardInfo(int, bool, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] Ref<XwUICharacterReviewSlot> XwUICharacterReviewSlot::CreateEmpty(const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] void XwUICharacterReviewSlot::ActiveMaskSpr(bool) { PENDING(); }
[[gnu::weak]] bool XwUICharacterReviewSlot::IsMaskSprEnabled() const { return PENDING(); }
[[gnu::weak]] void XwUICharacterReviewSlot::ActiveCheckSpr(bool) { PENDING(); }
[[gnu::weak]] bool XwUICharacterReviewSlot::IsCheck() const { return PENDING(); }
[[gnu::weak]] void XwUICharacterCollectedSlot::Create(const CardPtr&, int) { PENDING(); }
[[gnu::weak]] void XwUICharacterCollectedSlot::SetPortrait(int) { PENDING(); }
[[gnu::weak]] void XwUICharacterCollectedSlot::Init() { PENDING(); }
[[gnu::weak]] void XwUICharacterCollectedSlot::ClickHandler() { PENDING(); }
[[gnu::weak]] void XwUICharacterCollectedSlot::EvolveSucc(int64_t) { PENDING(); }
[[gnu::weak]] void XwUITrainingCharacterSlot::Init() { PENDING(); }
[[gnu::weak]] Ref<XwUICharacterShinningExcSlot> XwUICharacterShinningExcSlot::CreateSlot(const Ref<Object>&, Vec3) { return PENDING(); }
[[gnu::weak]] void XwUICharacterShinningExcSlot::ClickHandler() { PENDING(); }
[[gnu::weak]] Ref<XwUICharacterShinningMatSlot> XwUICharacterShinningMatSlot::CreateSlot(const Ref<Object>&, const CardPtr&) { return PENDING(); }
[[gnu::weak]] void XwUICharacterShinningMatSlot::ClickHandler() { PENDING(); }
[[gnu::weak]] void XwUICharacterHandbookSlot::ClickHandler() { PENDING(); }
[[gnu::weak]] void XwUICharacterMercenarySlot::ClickHandler() { PENDING(); }
[[gnu::weak]] void XwUIPixelAvatarAnimation::PlayAnimation(UvAnimationType, bool) { PENDING(); }
[[gnu::weak]] void XwUIPixelAvatarAnimation::Created() { PENDING(); }
[[gnu::weak]] void XwUIPixelAvatarAnimation::Enabled() { PENDING(); }
[[gnu::weak]] void XwUIPixelAvatarAnimation::Show(Vec2) { PENDING(); }
[[gnu::weak]] void XwUITeamBaseSlot::SetAmountLabelText(const std::string&) { PENDING(); }
[[gnu::weak]] void XwUITeamBaseSlot::CreateIconSet() { PENDING(); }
[[gnu::weak]] bool XwUIBaseSlot::IsLongPress() { return PENDING(); }
[[gnu::weak]] void XwUIBaseSlot::Created() { PENDING(); }
[[gnu::weak]] void XwUIBaseSlot::Pressed(bool) { PENDING(); }
[[gnu::weak]] void XwUIBaseSlot::Clicked() { PENDING(); }
[[gnu::weak]] void XwUIBaseSlot::DragStarted() { PENDING(); }
[[gnu::weak]] void XwUIBaseSlot::BeginLongPress() { PENDING(); }
