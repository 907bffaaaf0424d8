#include "XwRealPvpDataMgr.h"

#include "XwUserDataMgr.h"
#include "live_fight_tables.h"
#include "user_data_root.h"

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
