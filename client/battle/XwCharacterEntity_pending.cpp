#include "Pending.h"
#include "XwCharacterEntity.h"

// clang-format off
[[gnu::weak]] bool XwCharacterEntity::IsNullSex() const { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetGender() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetProperty(const XwBattleWaveInfo::Property&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::InitCom() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::Hide(bool) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::AddToEntityList() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveFromEntityList() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::EnterIdle() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoBattleAction() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoAppear() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoFieldAppear() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeToBeCatchedState(const CatchPetSC&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeToDeadState() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::UpdateDefaultHp(int64_t) { PENDING(); }
[[gnu::weak]] int64_t XwCharacterEntity::ResetDefaultHp() { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::UpdateHpLimit(int64_t) { PENDING(); }
[[gnu::weak]] int64_t XwCharacterEntity::AddCurrHp(double, bool, bool, bool) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::AddCurrHpByPercent(float) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DecCurrHp(float, bool, bool) { PENDING(); }
[[gnu::weak]] float XwCharacterEntity::DecCurrHpByPercent(float, bool) { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::DecCurrHpByPercent(float, bool, bool, bool) { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::DecCurrHp(XwBullet&) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetDamageedLowerHalfHP(int64_t, int64_t, int) { PENDING(); }
[[gnu::weak]] float XwCharacterEntity::EquipmentDamageSub(float, XwCharacterEntity&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::LevelUpRecover(int) { PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrPhysicalDamage(bool, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrMagicalDamage(bool, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrPhysicalDefend(bool, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrMagicalDefend(bool, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrDamage(bool, bool, bool) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetSpeed() { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetHitRate() { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetDodge(const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetCriticalChance() { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetCriticalDamage() { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetWeight(const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ResetAbility() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RandomFiveAbilityLv(bool) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::AddFiveAbilityLv(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetAblityByOtherPlayer(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsContainElementType(int) const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsExistSameElementType(const XwCharacterEntity&) const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeElement1(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeElement2(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeElement3(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ResetElement() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeCurrCharacteristicIdByTrace(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangeCurrCharacteristicIdByMummy() { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsNeedToTrace() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetEquipmentItemInfo(const XwLocalItemInfo*) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsExistEquipmentItem(bool) { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsExistInvalidEqItem() const { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetEquipmentType() { return PENDING(); }
[[gnu::weak]] const XwLocalItemInfo* XwCharacterEntity::GetEquipmetnItemInfo(bool) { return PENDING(); }
[[gnu::weak]] const XwLocalBuffInfo* XwCharacterEntity::GetEquipmentBuffInfo(bool) { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::GetEquipmentElementInc(int) { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetEquipmentSkillHitHeartRate(int) { return PENDING(); }
[[gnu::weak]] float XwCharacterEntity::EquipmentDamageAdd(float, XwCharacterEntity&, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BeHittedEquipmentProc(XwBullet&, XwCharacterEntity&, float) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoFirstAppearEquipmentBuffProc() { PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetBerryItemId() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ProduceBerries() { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsAutoAddHpBerries() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BerriesAutoAddHp() { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::BerriesCanStopBuffer(int) { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::ConsumeBerries() { return PENDING(); }
[[gnu::weak]] Ref<XwCharacterBuffer> XwCharacterEntity::FindExpceptionDebuffer() const { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::FindExpceptionDebufferType() const { return PENDING(); }
[[gnu::weak]] Ref<XwCharacterBuffer> XwCharacterEntity::AddBuffer(const XwCharacterProfBuffInfo&, const Ref<XwCharacterEntity>&, int) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::AddBufferList(const rec::List<XwCharacterProfBuffInfo>&, const Ref<XwCharacterEntity>&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveBuffer(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveBuffer(int, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveAllDebuff() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveAllExcBuffer() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveAllAbilityLvUpBuffs() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RemoveAllLimitBuffers() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ClearAllBuffers() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BuffFinished(int, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BuffProc(const XwCharacterBuffer::Info&) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsHaveSubstitute() const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsTransformStatus() const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsExistStiffBuffType() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetBattleActionInfo(int, int, const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetBattleActionInfo(int, const SkillPtr&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetCurrUseSkillInfo(const SkillPtr&) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::ChooseSkillIsOk(const XwSkillInfo&, std::string&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::AiChooseSkillOk(const XwSkillInfo&, const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::CheckHaveSkillCanRelease(const XwSkillInfo*) { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::SelectSkillByBuff() { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SelectSkillByAuto(const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SelectSkillById(int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::StautsNeedSkipRound() { PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrUseSkillPriority() { return PENDING(); }
[[gnu::weak]] int XwCharacterEntity::GetCurrUseSkillTargetType(const XwLocalActiveSkillInfo*) { return PENDING(); }
[[gnu::weak]] SkillPtr XwCharacterEntity::GetSkillInfoById(int) const { return PENDING(); }
[[gnu::weak]] SkillPtr XwCharacterEntity::FindSpecialSkillInfo(int) const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsExistUsableSkill() const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsCurZSkill(int) const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsInUsedSkillList(int) const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoActiveSkillToDefault() { PENDING(); }
[[gnu::weak]] const XwCharacterEntity::Creatures& XwCharacterEntity::FindTargetList(const SkillPtr&, bool) { static const std::remove_cvref_t<const XwCharacterEntity::Creatures&> none{}; PENDING(); return none; }
[[gnu::weak]] XwCharacterEntity::Creatures XwCharacterEntity::FindProbablyTargetList(const XwSkillInfo&) { return PENDING(); }
[[gnu::weak]] const XwCharacterEntity::Creatures& XwCharacterEntity::FindEnemies(int) { static const std::remove_cvref_t<const XwCharacterEntity::Creatures&> none{}; PENDING(); return none; }
[[gnu::weak]] const XwCharacterEntity::Creatures& XwCharacterEntity::FindPartners(int, bool) { static const std::remove_cvref_t<const XwCharacterEntity::Creatures&> none{}; PENDING(); return none; }
[[gnu::weak]] void XwCharacterEntity::SetTargetList(const Creatures&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::F_ChangeTarget(const Ref<XwCharacterEntity>&, const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::GetBulletCanHitMe(const XwBullet::Info&) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BeHittedProc(XwBullet&) { PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsInGround(const Ref<XwCharacterEntity>&) const { return PENDING(); }
[[gnu::weak]] bool XwCharacterEntity::IsHaveNotInFieldBuffer() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::BeHitByThorns(float) { PENDING(); }
[[gnu::weak]] std::string XwCharacterEntity::CanLeaveBattle(bool) { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DoActionBeChange() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ChangePetHandleBuff(const Ref<XwCharacterEntity>&, const Creatures&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::PassStatusByBatonPassSkill(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::CreateNewAvatar(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::CreateNewAvatarForIllusion(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RecoverAvatarForIllusion() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RecoverAvatar() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::HideSubstituteAvatar() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ShowSubstituteAvatar() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::RecoverSubstituteAvatar() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::CheckAndResetSubstitute() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::SetPropertyByTransform(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ResetToSelfFromTransform() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::UseItem(const XwUIItemBaseItem&, int, const SkillPtr&, bool) { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::AppearChangeColorAndScale() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::DeadChangeColorAndScale() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::PlayPreAttackAnimation() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::StopPlayPreAttackAnimation() { PENDING(); }
[[gnu::weak]] Vec3 XwCharacterEntity::GetFloatingTextPos() const { return PENDING(); }
[[gnu::weak]] Vec3 XwCharacterEntity::GetHitPoint() const { return PENDING(); }
[[gnu::weak]] void XwCharacterEntity::PreEnterActiveSkillState() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ActiveSkillStateEnter() { PENDING(); }
[[gnu::weak]] void XwCharacterEntity::ActiveSkillStateExit() { PENDING(); }
