#include "Pending.h"
#include "XwBattlePlayerEntity.h"

// clang-format off
[[gnu::weak]] void XwBattleWavesPool::SetCurrWavePool() { PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::SetBattleCmdInfo(int, int, const Ref<XwCharacterEntity>&, const Ref<XwCharacterEntity>&) { PENDING(); }
[[gnu::weak]] int XwBattlePlayerEntity::GetSpeed() const { return PENDING(); }
[[gnu::weak]] int XwBattlePlayerEntity::GetCharacteristicId() const { return PENDING(); }
[[gnu::weak]] SkillPtr XwBattlePlayerEntity::GetCurrUseSkillInfo() const { return PENDING(); }
[[gnu::weak]] int XwBattlePlayerEntity::GetCurrUseSkillPriority() const { return PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::SetIsLastAttack(bool) { PENDING(); }
[[gnu::weak]] WavePoolPtr XwBattlePlayerEntity::GetWavePoolByEntity(const Ref<XwCharacterEntity>&) const { return PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::SetCurrWavePool(const Ref<XwCharacterEntity>&) { return PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::ClearWavePoolAndEntities() { PENDING(); }
[[gnu::weak]] XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetAllEntities() const { return PENDING(); }
[[gnu::weak]] XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetDeathEntitys() const { return PENDING(); }
[[gnu::weak]] int XwBattlePlayerEntity::GetDamageStatistics() const { return PENDING(); }
[[gnu::weak]] int64_t XwBattlePlayerEntity::GetAllHpLost() const { return PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::IsIdleOrDead() const { return PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::IsOursideExistCharacteristic(int) const { return PENDING(); }
[[gnu::weak]] XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetTargetEntityList() const { return PENDING(); }
[[gnu::weak]] Ref<XwCharacterBuffer> XwBattlePlayerEntity::FindBuffer(int, int) const { return PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::IsExistBuffer(int) const { return PENDING(); }
[[gnu::weak]] Ref<XwCharacterBuffer> XwBattlePlayerEntity::AddBuffer(const XwCharacterBuffer::Info&, const Ref<XwCharacterEntity>&, const Ref<XwCharacterEntity>&, const XwBullet::InfoPtr&) { return PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::AddBufferList(const rec::List<XwCharacterProfBuffInfo>&, const Ref<XwCharacterEntity>&, const Ref<XwCharacterEntity>&, const XwBullet::InfoPtr&) { PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::RemoveBuffer(const XwCharacterBuffer&) { PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::AddDeadInfo(XwCharacterEntity&, int) { PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::IsCurrTurnExistDeathEntity(int) const { return PENDING(); }
[[gnu::weak]] bool XwBattlePlayerEntity::IsLastTurnExistDeathEntityOurSide() const { return PENDING(); }
[[gnu::weak]] void XwBattlePlayerEntity::DoFlameBurstProc(int) { PENDING(); }
