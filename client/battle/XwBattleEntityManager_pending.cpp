#include "Pending.h"
#include "XwBattleEntityManager.h"

// clang-format off
[[gnu::weak]] void XwBattleEntityManager::StartBattle() { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::ShowWaveHero(const WavePoolPtr&) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::ShowWaveEnemy(const WavePoolPtr&) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::ShowWaveByEntity(XwCharacterEntity&) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::StartTurnManager() { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::StopTurnManager() { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::PreChangeCharacter(const Creature&, const Creature&, bool, bool) { PENDING(); }
[[gnu::weak]] bool XwBattleEntityManager::ForceToChangeVN(int, int) { return PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::ChangeVNQueryConfirmByEntity(const Creature&, const Creature&, const Creature&) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::ChangeVNQueryCancel(const Creature&) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::CatchPetSuccProc(const CatchPetSC&, int) { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::DoBattleFailed() { PENDING(); }
[[gnu::weak]] void XwBattleEntityManager::BattleEndProc(bool) { PENDING(); }
