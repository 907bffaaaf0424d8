#include "XwBattleManager.h"

#include "Pending.h"
#include "XwInstanceItem.h"

XW_COMPONENT(XwBattleManager)

// clang-format off
[[gnu::weak]] void XwBattleManager::OnTriggerVN(int) { PENDING(); }
[[gnu::weak]] bool XwBattleManager::OnNpcBattle(const XwLocalNpc&) { return PENDING(); }
[[gnu::weak]] void XwBattleManager::OnTreasureBattle(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnGuildBattle(const Enemy&, int) { PENDING(); }
[[gnu::weak]] void XwBattleManager::OnChampionBattle(int, const std::vector<CardPtr>&, const ChampionTarget&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::TESTCASE_EnterBattle() { PENDING(); }
