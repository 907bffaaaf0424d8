#include "XwUserDataMgr.h"

#include "XwBattleDataMgr.h"
#include "XwBattleTypes.h"
#include "formula_constants_starters_centre_buffs.h"

bool XwUserDataMgr::IsGuildWarNotSupportItemAndAbility(int id) {
    const int battle = XwBattleDataMgr::GetCurrInstanceType();
    return (battle == XwInstanceType::E_TYPE_GUILD || battle == XwInstanceType::E_UNION_PVE ||
            battle == XwInstanceType::E_HOMELAND_BOSS) &&
           std::ranges::count(m_data->m_guildWarNotSupportItemAndAbility, id) > 0;
}
