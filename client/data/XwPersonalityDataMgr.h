// The config table of titles, mounts, badges, arena ranks and the levels at which features open; and the player's
// mounts. Lists without a function of their own are read directly from m_data.
#pragma once
#include <string>
#include <vector>

#include "XwConfig.h"
#include "XwSingleton.h"
#include "mounts.h"
#include "player_titles.h"

class XwPersonalityDataMgr : public XwSingleton<XwPersonalityDataMgr> {
public:
    static const XwConfig<XwPersonalityInfo> m_data;

    // ---- Rows by id; null if unknown
    static RowPtr<XwBadgeInfo> GetBadgeInfoById(int badgeId);
    static RowPtr<XwBadgeAdditionInfo> GetBadgeAdditionInfo(int additionId);
    static RowPtr<XwBadgeConditionInfo> GetBadgeConditionInfo(int conditionId);
    static RowPtr<XwMountConditionInfo> GetMountConditionInfo(int id);
    static RowPtr<XwLocalTypeValueInfo> GetLocalTypeValueInfo(int type);

    // ---- Mounts that are available in the game
    static std::vector<const XwMountInfo*> MountLocalInfos();
    static RowPtr<XwMountInfo> GetLocalMountInfo(int id);
    static RowPtr<XwMountAttributeInfo> GetMountAttrByLevel(int id, int level);
    static std::vector<const XwMountAttributeInfo*> GetMountAttrStageData(int id, int stage);

    // ---- The player's mounts, and those with a red dot
    static const std::vector<Mount>& ServerMountData() { return Instance->m_serverMountData; }
    static void UpdateMountServerData(const rec::List<Mount>& mounts);  // adds and updates
    static void Ride(int mountId);                                      // 0: none
    static void AddMountRedPoint(const rec::List<int32_t>& mountIds);   // replaces the old list
    static bool MountRedContainId(int mountId);
    static void DeleteMountRedPoint(int mountId);
    static bool ShowMountRedPoint() { return !Instance->m_mountRedPointList.empty(); }

    TitleInfoSyncS m_titles;  // the player's titles, including the current one

    // Unused: never called, but part of the game's design.
    static std::string GetTitleResName(int titleId);  // name of a sprite; "" if unknown
    static std::vector<const XwMountAttributeInfo*> GetMountAttrInfosById(int id);

private:
    std::vector<Mount> m_serverMountData;
    std::vector<int> m_mountRedPointList;
};
