#include "XwVipLocalDataMgr.h"

#include "vip_levels_privileges.h"

const XwConfig<XwlocalVipdataInfo> XwVipLocalDataMgr::m_data("/Xml/RC2/vipPrivilege.pb");

const XwLocalVipPrivilegeData* XwVipLocalDataMgr::GetVipPrivilegeInfo(int vipLv) {
    const auto* level = FindRow(m_data->m_vipExpInfoList, &XwLocalVipExpInfo::m_vipLv, vipLv);
    if (!level) return nullptr;
    return FindRow(m_data->m_vipPrivilegeList, &XwLocalVipPrivilegeData::m_privilegeId, level->m_vipPrivilegeId);
}

int XwVipLocalDataMgr::GetMaxVipLv() { return int(m_data->m_vipExpInfoList.size()); }

int XwVipLocalDataMgr::GetVnRecoveryTimes(int vipLv) {
    const auto* privilege = GetVipPrivilegeInfo(vipLv);
    return privilege ? privilege->m_vnRecoveryTimes : 0;
}

int XwVipLocalDataMgr::GetVnRecoveryPrice(int times) {
    const auto* price = FindRow(m_data->m_vipTimeToPriceList, &XwLocalVipTimeToPriceData::m_actionTimes, times);
    return price ? price->m_vnExtendRecoveryPrice : -1;
}
