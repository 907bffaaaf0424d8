#include "Pending.h"
#include "XwInstanceItem.h"

// clang-format off
[[gnu::weak]] void XwInstanceItem::GoBattle(const Info&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const XwLocalNpc&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const EnemyAppearedSC&, int) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const Enemy&, bool, bool, bool) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const XwLocalEnemyInfo&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const HomelandBossInfoSC&, int) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const DogzTrialStartBattleSC&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const Cards&, const ChampionTarget&, int) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattle(const PVPGetBattleSC&, bool, bool) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoRoyalBattle(const PVPGetBattleSC&, bool) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoTeamPvpBattle(const PVPGetBattleSC&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoTeamPVEBattle(const DoubleZoneChallengeSC&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattleByGuild(const Enemy&, int) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoBattleByUnionPve(const XwLocalGuildPveData&) { PENDING(); }
[[gnu::weak]] void XwInstanceItem::GoMineFightBattle(const Cards&, const Cards&, int64_t) { PENDING(); }
