#include "Pending.h"
#include "XwBattleDataMgr.h"

// clang-format off
[[gnu::weak]] void XwBattleDataMgr::ResetBattle() { PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::GetIsAutoPlay() { return PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::UpdateUsingItem(int, int) { PENDING(); }
[[gnu::weak]] int XwBattleDataMgr::GetRewardAmount(int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsPveCurrInstance() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsRealPvp() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsMultySide() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsEnemyUseNewAi() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsImmuneSkill(int, int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsImmuneBuff(int, int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsGuildPveImmuneCharEquip(int) { return PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::TurnStartProc() { PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::SortAttacksQueue() { PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::ResetAttackQueue() { PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::RemoveAttackerQueueByEntity(const Side&) { PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsAllAttackersEntityActed() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::AddAndSortPlayerEntity(XwBattlePlayerEntity&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Side XwBattleDataMgr::GetPlayerEntityByBattleIndex(int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Side XwBattleDataMgr::GetSelfPlayerEntity() { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Side XwBattleDataMgr::GetEnemyPlayerEntity() { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Side XwBattleDataMgr::GetPlayerEntityByCamp(int) { return PENDING(); }
[[gnu::weak]] int XwBattleDataMgr::F_GetSelfBattleIndex() { return PENDING(); }
[[gnu::weak]] const XwBattleDataMgr::Creatures& XwBattleDataMgr::GetCharacterListByCamp(int) { static const std::remove_cvref_t<const XwBattleDataMgr::Creatures&> none{}; PENDING(); return none; }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetFightingEntityList() { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetFightingEnemyList(int, bool) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetCurrRealPvpEnemyList(int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetCurrOpponentEntityList(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetOurPartCurPet(const Creature&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetFightingOurList(int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::AllHeroAreIdle() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::AllEnemyAreIdle() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::AllPlayerAreIdleOrDead() { return PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::BrocastMsgToHeroes(int, std::any) { PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::BrocastMsgToAllEntities(int, std::any) { PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetInBattleEntityList(int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetLeftEntityListByCamp(int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetLeftEntityListByCamp(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetLeftEntityListByCampNoExcp(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetLeftEntityListBySide(const Creature&) { return PENDING(); }
[[gnu::weak]] WavePoolPtr XwBattleDataMgr::FindUsableWavePool(const Pools&) { return PENDING(); }
[[gnu::weak]] WavePoolPtr XwBattleDataMgr::FindUsableWavePool(int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Pools XwBattleDataMgr::FindUsableWavePoolsWithoutSelf(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] WavePoolPtr XwBattleDataMgr::FindWavelPoolByEntity(const Creature&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creature XwBattleDataMgr::GetTheLastUsableEnttiy(int) { return PENDING(); }
[[gnu::weak]] WavePoolPtr XwBattleDataMgr::FindUsableAllelopathyWavePool(int, const Creature&, const WavePoolPtr&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsAllelopathy(const Creature&, const Creature&) { return PENDING(); }
[[gnu::weak]] void XwBattleDataMgr::UpdateWavePoolState(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsCurrExistCharacteristic(int, const Creature&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creature XwBattleDataMgr::GetCurrOpponentByCharacteristic(int, int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsCurrOpponentExistCharacteristic(int, int) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::GetEntityListByCharacteristic(int) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsOwerExistCharacteristic(int, const Creature&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsExistInvalidOppEqupment(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsExistInvalidOppSecondCharacteristic(const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsCurrFieldExistInvalidEquipment() { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::IsLastTurnUsedSkillIdSucc(int, const XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::RemoveFreezeDebuffByUseSkill(int, XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::FindCharacterList(int, int, int, bool, bool) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::FindCharacterListByPriority(const Creatures&, int, int, bool, bool) { return PENDING(); }
[[gnu::weak]] XwBattleDataMgr::Creatures XwBattleDataMgr::FindProbablyCharacterList(int, int, int, bool) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::OpenCharacterChangeWindowByBatonPass(XwCharacterEntity&) { return PENDING(); }
[[gnu::weak]] bool XwBattleDataMgr::AutoChangeCharacterBySkill(int, XwCharacterEntity&) { return PENDING(); }
