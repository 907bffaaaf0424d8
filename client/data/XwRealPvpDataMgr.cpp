#include "XwRealPvpDataMgr.h"

#include "XwUserDataMgr.h"
#include "player_level_table.h"
#include "pvp_ranks_opening_times.h"

template <class Period>
static std::string JoinTimes(const rec::List<Period>& periods) {
    std::string times;
    for (const Period& period : periods) times += (times.empty() ? "" : "  ") + period.m_timeInDay;
    return times;
}

std::string XwRealPvpDataMgr::GetPvpConfigTimeDay() { return JoinTimes(XwUserDataMgr::m_data->m_realPvpConfigList); }
std::string XwRealPvpDataMgr::GetRoyalConfigTimeDay() { return JoinTimes(XwUserDataMgr::m_data->m_royalConfigList); }
std::string XwRealPvpDataMgr::GetRoyalSDConfigTimeDay() {
    return JoinTimes(XwUserDataMgr::m_data->m_royalSDConfigList);
}

std::string XwRealPvpDataMgr::GetName(int rank) {
    const auto row = FindRow(XwUserDataMgr::m_data->m_realPvpDataList, &XwLocalRealPvpDataInfo::m_lv, rank);
    return row ? row->m_name : "";
}
