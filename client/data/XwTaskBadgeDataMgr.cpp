#include "XwTaskBadgeDataMgr.h"

#include "Log.h"
#include "Messenger.h"
#include "XwPersonalityDataMgr.h"

namespace {

constexpr int BELL_KEEPER_CONDITION = 11;  // condition type; earning these badges plays an animation

// Returns the badge with its rows of the config tables, or nothing if it is unknown.
std::optional<XwTaskBadgeItemInfo> Describe(const BadgeInfo& badge) {
    XwTaskBadgeItemInfo item{.m_BadgeInfo = XwPersonalityDataMgr::GetBadgeInfoById(badge.badgeId)};
    if (!item.m_BadgeInfo) {
        Log::Error("徽章ID不存在: " + std::to_string(badge.badgeId));
        return {};
    }
    item.m_BadgePerpetualInfo = XwPersonalityDataMgr::GetBadgeAdditionInfo(item.m_BadgeInfo->m_foreverAdditionId);
    item.m_BadgeWearAddInfo = XwPersonalityDataMgr::GetBadgeAdditionInfo(item.m_BadgeInfo->m_wearAdditionId);
    item.m_BadgeConditionInfo = XwPersonalityDataMgr::GetBadgeConditionInfo(item.m_BadgeInfo->m_badgeUnlockId);
    return item;
}

void Count(XwTaskBadgeItemInfo& item, const BadgeInfo& badge) {
    item.m_progress = badge.progress;
    item.m_needCount = badge.needCount;
    item.m_unlock = badge.progress >= badge.needCount;
}

}  // namespace

const XwTaskBadgeItemInfo* XwTaskBadgeDataMgr::Find(int badgeId) {
    for (const auto& badge : Instance->m_badges)
        if (badge.m_BadgeInfo->m_badgeId == badgeId) return &badge;
    return nullptr;
}

bool XwTaskBadgeDataMgr::GetPrepositionBadge(int badgeId) {
    const XwTaskBadgeItemInfo* badge = badgeId ? Find(badgeId) : nullptr;
    return !badge || badge->m_unlock;
}

void XwTaskBadgeDataMgr::GetBadgeDataInfo(const BadgeInfoSyncS& badges) {
    const bool isOwn = badges.playerId == 0, isAll = badges.badgeInfoSync == 0;
    if (isOwn) {
        XwTaskBadgeDataMgr& mine = *Instance;
        if (isAll) mine.m_badges.clear();
        for (const BadgeInfo& badge : badges.badgeInfo) {
            if (isAll)
                if (const auto item = Describe(badge)) mine.m_badges.push_back(*item);
            auto* item = const_cast<XwTaskBadgeItemInfo*>(Find(badge.badgeId));
            if (!item) continue;
            Count(*item, badge);
            const auto condition = item->m_BadgeConditionInfo;
            if (!isAll && item->m_unlock && condition && condition->m_unLockType == BELL_KEEPER_CONDITION &&
                condition->m_unlockAnimation != "null")
                mine.m_toShowId = badge.badgeId;
        }
        if (Find(badges.useBadgeId)) mine.m_wornId = badges.useBadgeId;
        Messenger::Broadcast(XwMacro::Update_BadgeItem_Btn);
    }
    Messenger::Broadcast(XwMacro::Update_ScenePlayer_HeadTitle, badges.playerId, badges.useBadgeId);
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
}
