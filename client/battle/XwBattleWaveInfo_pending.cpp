#include "Pending.h"
#include "XwBattleWaveInfo.h"

// clang-format off
[[gnu::weak]] XwBattleWaveInfo::Property XwBattleWaveInfo::Property::CreateFromMem(const XwLocalCharacterInfo&) { return PENDING(); }
[[gnu::weak]] void XwBattleWaveInfo::Property::SetAbilityInfo(const CardPtr&, const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwBattleWaveInfo::Property::SetAbilityInfo(const CardPtr&, const XwLocalCharacterInfo&) { PENDING(); }
