#include "XwPersonalityDataMgr.h"

#include "HasRoom.h"
#include "XwPlatformDataMgr.h"
#include "badge_tables.h"
#include "constant_tables.h"
#include "mount_tables.h"
#include "personality_root.h"
#include "title_tables.h"

namespace {

void Finish(XwPersonalityInfo& table) {
    if (XwPlatformDataMgr::IsFakeModel())
        for (XwMountInfo& mount : table.m_MountList)
            if (!mount.m_headNameFake.empty()) mount.m_headName = mount.m_headNameFake;

    // Sorts by level. If several features open at the same level or have the same type, callers use the first one.
    // Which one that is depends on this sorting algorithm, so don't replace it.
    auto& features = table.m_localSystemActiveInfoList;
    for (auto& a : features)
        for (auto& b : features)
            if (a.m_activeAccountLv < b.m_activeAccountLv) std::swap(a, b);
}

}  // namespace

const XwConfig<XwPersonalityInfo> XwPersonalityDataMgr::m_data("/Xml/RC2/Personality.pb", &Finish);

RowPtr<XwBadgeInfo> XwPersonalityDataMgr::GetBadgeInfoById(int badgeId) {
    return FindRow(m_data->m_badgeInfoList, &XwBadgeInfo::m_badgeId, badgeId);
}
RowPtr<XwBadgeAdditionInfo> XwPersonalityDataMgr::GetBadgeAdditionInfo(int additionId) {
    return FindRow(m_data->m_XwBadgeAdditionInfo, &XwBadgeAdditionInfo::m_additionId, additionId);
}
RowPtr<XwBadgeConditionInfo> XwPersonalityDataMgr::GetBadgeConditionInfo(int conditionId) {
    return FindRow(m_data->m_badgeConditonList, &XwBadgeConditionInfo::m_unLockId, conditionId);
}
RowPtr<XwMountConditionInfo> XwPersonalityDataMgr::GetMountConditionInfo(int id) {
    return FindRow(m_data->m_MountConditionList, &XwMountConditionInfo::m_unlockConditionId, id);
}
RowPtr<XwLocalTypeValueInfo> XwPersonalityDataMgr::GetLocalTypeValueInfo(int type) {
    return FindRow(m_data->m_localTypeValueList, &XwLocalTypeValueInfo::m_type, type);
}
std::string XwPersonalityDataMgr::GetTitleResName(int titleId) {
    const auto title = FindRow(m_data->m_TitleList, &XwTitleInfo::m_titleID, titleId);
    return title ? title->m_titleResource : "";
}

// ---- Mounts

std::vector<const XwMountInfo*> XwPersonalityDataMgr::MountLocalInfos() {
    return FindRows(m_data->m_MountList, [](const XwMountInfo& mount) { return mount.m_isOpen == 1; });
}
RowPtr<XwMountInfo> XwPersonalityDataMgr::GetLocalMountInfo(int id) {
    return FindRow(m_data->m_MountList,
                   [=](const XwMountInfo& mount) { return mount.m_isOpen == 1 && mount.m_mountId == id; });
}
RowPtr<XwMountAttributeInfo> XwPersonalityDataMgr::GetMountAttrByLevel(int id, int level) {
    return FindRow(m_data->m_mountAttributeList, [=](const XwMountAttributeInfo& row) {
        return row.m_attributeId == id && row.m_mountLevel == level;
    });
}
std::vector<const XwMountAttributeInfo*> XwPersonalityDataMgr::GetMountAttrInfosById(int id) {
    return FindRows(m_data->m_mountAttributeList,
                    [=](const XwMountAttributeInfo& row) { return row.m_attributeId == id; });
}
std::vector<const XwMountAttributeInfo*> XwPersonalityDataMgr::GetMountAttrStageData(int id, int stage) {
    return FindRows(m_data->m_mountAttributeList,
                    [=](const XwMountAttributeInfo& row) { return row.m_attributeId == id && row.m_stage == stage; });
}

void XwPersonalityDataMgr::UpdateMountServerData(const rec::List<Mount>& mounts) {
    auto& owned = Instance->m_serverMountData;
    for (const Mount& mount : mounts) {
        const auto known = std::ranges::find(owned, mount.mountId, &Mount::mountId);
        if (known != owned.end()) *known = mount;
        else if (HasRoom(owned)) owned.push_back(mount);
    }
}

void XwPersonalityDataMgr::Ride(int mountId) {
    for (Mount& mount : Instance->m_serverMountData) mount.mounting = mount.mountId == mountId;
}

// ---- Red dots of mounts

void XwPersonalityDataMgr::AddMountRedPoint(const rec::List<int32_t>& mountIds) {
    Instance->m_mountRedPointList = mountIds;
}
bool XwPersonalityDataMgr::MountRedContainId(int mountId) {
    return std::ranges::count(Instance->m_mountRedPointList, mountId) > 0;
}
void XwPersonalityDataMgr::DeleteMountRedPoint(int mountId) {
    auto& marked = Instance->m_mountRedPointList;
    if (const auto found = std::ranges::find(marked, mountId); found != marked.end()) marked.erase(found);
}
