#include "FightKind.h"
#include "XwBattleDataMgr.h"
#include "XwUserDataMgr.h"
#include "formula_constants_starters_centre_buffs.h"
#include "player_level_table.h"

bool XwUserDataMgr::IsGuildWarNotSupportItemAndAbility(int id) {
    return XwBattleDataMgr::GetKind().countsDamage &&
           std::ranges::count(m_data->m_guildWarNotSupportItemAndAbility, id) > 0;
}
