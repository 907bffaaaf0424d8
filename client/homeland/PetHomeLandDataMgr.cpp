#include "PetHomeLandDataMgr.h"

#include "home_land.h"

const XwConfig<HomeLandData> PetHomeLandDataMgr::m_data("/Xml/RC2/homeland.pb");

// ---- The boss

void PetHomeLandDataMgr::SetHomelandBossInfo(const HomelandBossInfoSC& info) { m_homelandBossInfo = info; }
const HomelandBossLocalInfo* PetHomeLandDataMgr::GetBossLocalInfo(int bossId) {
    return FindRow(m_data->m_homelandBossInfoList, &HomelandBossLocalInfo::m_bossId, bossId);
}
int PetHomeLandDataMgr::GetBossTurnLimit() {
    constexpr int NONE = 999;
    const HomelandBossLocalInfo* boss = GetBossLocalInfo(m_homelandBossInfo.bossId);
    return boss ? boss->m_turnLimit : NONE;
}
