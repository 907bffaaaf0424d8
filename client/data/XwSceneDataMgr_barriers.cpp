// Conditions for clearing barriers and for surfing. These functions return what is missing, or an empty text if nothing
// is. If a table lacks a row, the text contains its number.
#include "Log.h"
#include "Texts.h"
#include "XwBadgeDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTeamsData.h"
#include "area_tables.h"
#include "move_tables.h"

std::string XwSceneDataMgr::IsBarrierCanUnlocked(const XwLocalBarrierInfo& barrier, bool isSurfing) {
    const int param = barrier.m_unlockParam;
    const auto lacks = [&](const char* what, const auto& name) {
        return Text((isSurfing ? "SURFING_UNLOCK_TIP_" : "BARRIER_UNLOCK_TIP_") + std::string(what), name);
    };
    switch (barrier.m_unlockType) {
        case BarrierUnlockCondType::E_NEED_LV: return XwPlayer::Instance->m_lv >= param ? "" : lacks("LV", param);
        case BarrierUnlockCondType::E_NEED_PASS_QUEST: {
            if (XwTaskController::CheckMainTaskFinish(param)) return "";
            const auto task = XwTaskDataMgr::GetTaskItemInfo(param);
            return task ? lacks("QUEST", task->questName) : "Quest Error: " + std::to_string(param);
        }
        case BarrierUnlockCondType::E_NEED_VN_SKILL: {
            if (XwTeamsData::IsPveExistSkill(param)) return "";
            const auto skill = XwSkillDataMgr::GetActiveSkillInfo(param);
            return skill ? lacks("SKILL", skill->m_name) : "Skill Error: " + std::to_string(param);
        }
        case BarrierUnlockCondType::E_NEED_BADGE: {
            if (XwTaskBadgeDataMgr::GetPrepositionBadge(param)) return "";
            const auto badge = XwBadgeDataMgr::GetLocalBadgeInfo(param);
            return badge ? lacks("BADGE", badge->m_badgeName) : lacks("BADGE", param);
        }
        case BarrierUnlockCondType::E_NEED_POWER:
            return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE) >= param ? "" : lacks("POWER", param);
        default: Log::Error("错误的障碍物解锁类型: " + std::to_string(barrier.m_unlockType)); return "";
    }
}

std::string XwSceneDataMgr::IsBarrierCanUnlocked(int barrierId) {
    const auto barrier = GetBarrierInfo(barrierId);
    return barrier ? IsBarrierCanUnlocked(*barrier, false) : "";
}
std::string XwSceneDataMgr::IsSurfingUnlocked(int areaId) {
    const auto water = GetSurfingBarrierInfo(areaId);
    return water ? IsBarrierCanUnlocked(*water, true) : "";
}
std::string XwSceneDataMgr::IsCurrAreaSurfingUnlocked() { return IsSurfingUnlocked(Instance->m_CurrentSceneId); }

RowPtr<XwLocalUnLockCondition> XwSceneDataMgr::IsContentCondition(int conditionId) {
    if (conditionId == 0) return nullptr;
    const auto condition = GetUnLockCondition(conditionId);
    if (!condition) Log::Warning("There is no condition " + std::to_string(conditionId) + ", so it counts as met");
    const auto task = XwTaskController::GetMainTask();
    if (!condition || !task) return nullptr;  // the story is completed
    const bool met = task->taskId > condition->m_taskId && XwPlayer::Instance->m_lv >= condition->m_lvCondition;
    return met ? nullptr : condition;
}
