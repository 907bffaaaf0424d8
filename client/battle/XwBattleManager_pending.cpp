#include "Messenger.h"
#include "Pending.h"
#include "XwBattleManager.h"

// A battle that nobody can fight yet is over at once: whoever waits for its end goes on.
static void Over() { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); }

// clang-format off
[[gnu::weak]] bool XwBattleManager::IsInBattleScene() { return PENDING(); }
[[gnu::weak]] bool XwBattleManager::IsContinueFieldBattle() { return PENDING(); }
[[gnu::weak]] void XwBattleManager::OnTriggerVN(int) { PENDING(); Over(); }
[[gnu::weak]] bool XwBattleManager::OnNpcBattle(const XwLocalNpc&) { return PENDING(); }
[[gnu::weak]] void XwBattleManager::OnNormalPvpBattle(const Cards&, const Cards&, int, const std::string&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnChampionBattle(int, const Cards&, const ChampionTarget&) { PENDING(); Over(); }
[[gnu::weak]] void XwBattleManager::OnHomelandBossBattle(int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnDupPVEBattle(int, int) { PENDING(); Over(); }
[[gnu::weak]] void XwBattleManager::OnInscenseBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnGuildBattle(const Enemy&, int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnMythicalBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnGulidWarBattle(const Enemy&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnUnionPveBattle(const XwLocalGuildPveData&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnTreasureBattle(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnFishingVN(const Enemy&) { PENDING(); }
[[gnu::weak]] const XwLocalGuildPveData* XwBattleManager::GetUnionPveLocalData() { return PENDING(); }
