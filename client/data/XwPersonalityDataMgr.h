// The table of titles, mounts, badges, arena ranks and of the levels that open systems; and the player's mounts.
// Lists that have no function here are read from m_data.
#pragma once
#include <string>
#include <vector>

#include "XwConfig.h"
#include "XwSingleton.h"
#include "collection_titles_skins_badges.h"
#include "mounts.h"

class XwPersonalityDataMgr : public XwSingleton<XwPersonalityDataMgr> {
public:
    static const XwConfig<XwPersonalityInfo> m_data;

    // ---- Rows by id; none when there is no such row
    static const XwBadgeInfo* GetBadgeInfoById(int badgeId);
    static const XwBadgeAdditionInfo* GetBadgeAdditionInfo(int additionId);
    static const XwBadgeConditionInfo* GetBadgeConditionInfo(int conditionId);
    static const XwMountConditionInfo* GetMountConditionInfo(int id);
    static const XwLocalTypeValueInfo* GetLocalTypeValueInfo(int type);
    static std::string GetTitleResName(int titleId);  // a sprite; empty when there is no such title

    // ---- Mounts that can be had
    static std::vector<const XwMountInfo*> MountLocalInfos();
    static const XwMountInfo* GetLocalMountInfo(int id);
    static const XwMountAttributeInfo* GetMountAttrByLevel(int id, int level);
    static std::vector<const XwMountAttributeInfo*> GetMountAttrInfosById(int id);
    static std::vector<const XwMountAttributeInfo*> GetMountAttrStageData(int id, int stage);

    // ---- The player's own, and those with a red dot
    static const std::vector<Mount>& ServerMountData() { return Instance->m_serverMountData; }
    static void UpdateMountServerData(const rec::List<Mount>& mounts);  // adds and updates
    static void AddMountRedPoint(const rec::List<int32_t>& mountIds);   // in place of the old ones
    static bool MountRedContainId(int mountId);
    static void DeleteMountRedPoint(int mountId);
    static bool ShowMountRedPoint() { return !Instance->m_mountRedPointList.empty(); }

    TitleInfoSyncS m_titles;  // the player's, and the one he goes by

private:
    std::vector<Mount> m_serverMountData;
    std::vector<int> m_mountRedPointList;
};
