#include "Pending.h"
#include "XwBattleManager.h"

// clang-format off
[[gnu::weak]] bool XwBattleManager::IsInBattleScene() { return PENDING(); }
[[gnu::weak]] bool XwBattleManager::IsContinueFieldBattle() { return PENDING(); }
[[gnu::weak]] void XwBattleManager::OnTriggerVN(int) { PENDING(); }
[[gnu::weak]] bool XwBattleManager::OnNpcBattle(const XwLocalNpc&) { return PENDING(); }
[[gnu::weak]] void XwBattleManager::OnNormalPvpBattle(const Cards&, const Cards&, int, const std::string&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnChampionBattle(int, const Cards&, const ChampionTarget&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnHomelandBossBattle(int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnDupPVEBattle(int, int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnInscenseBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnGuildBattle(const Enemy&, int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnMythicalBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnGulidWarBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnUnionPveBattle(const XwLocalGuildPveData&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnTreasureBattle(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnFishingVN(const Enemy&) { PENDING(); }
[[gnu::weak]] const XwLocalGuildPveData* XwBattleManager::GetUnionPveLocalData() { return PENDING(); }
