#include "XwTutorialDataMgr.h"

#include "TaskKind.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpen.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwTeamsData.h"
#include "XwUIExpPotionSlot.h"
#include "named_items.h"
#include "tutorials.h"

using Self = XwTutorialDataMgr;

namespace {

enum GuideForceType { E_FORCE = 1, E_WEAK };
constexpr int IN_THE_WORLD = 1;  // value of m_actionScene

// Whether the player is still busy with this main task. Once its target is reached, the tutorial is no longer needed.
bool IsTaskUnfinished(int taskId) {
    return XwTaskItem::CheckIsInCurrentTask(taskId) && !XwTaskController::IsDone(taskId);
}

// Known from the achievements for feeding, which count from the beginning.
bool HasFed() {
    return std::ranges::any_of(
        XwTaskController::GetTaskDataByType(XwTaskItem::TASK_TYPE_ACH), [](const TaskData& task) {
            const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
            return row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::FEED && task.progress > 0;
        });
}

// Whether the player has the item that the tutorial explains. A bun must be the first one that the player feeds, and
// give the first creature of the team a level: otherwise, feeding would seem useless.
bool CanUseItem(int itemId) {
    if (!XwItemDataMgr::IsBackpackItemExist(itemId)) return false;
    const auto team = XwTeamsData::GetPveTeamCardList();
    return itemId != Named::BEAN_BUN ||
           (!HasFed() && !team.empty() &&
            XwCharacterDataMgr::NewLevelUp(*team.front(), XwUIExpPotionSlot::GetExperience(itemId)) > 0);
}

// Whether the player meets the conditions of the tutorial and hasn't finished it yet.
bool CanStart(const XwTutorialInfo& info) {
    const Self& done = *Self::Instance;
    return !done.IsTutorialFinished(info.m_id) && XwPlayer::Instance->m_lv >= info.m_characterLvNeed &&
           (info.m_prevGuideId < 1 || done.IsTutorialFinished(info.m_prevGuideId)) &&
           (info.m_battleQuestNeed < 1 || IsTaskUnfinished(info.m_battleQuestNeed)) &&
           (info.m_itemNeed < 1 || CanUseItem(info.m_itemNeed)) &&
           (info.m_activeSystemId < 1 || XwFunctionOpen::Instance->IsSystemActive(info.m_activeSystemId));
}
template <class Test>
RowPtr<XwTutorialInfo> Choose(int event, bool isForce, Test test) {
    if (XwAppManager::IsApCheck()) return nullptr;
    return FindRow(Self::m_data->m_infoList, [&](const XwTutorialInfo& info) {
        return info.m_eventType == event && info.m_type != (isForce ? E_WEAK : E_FORCE) && CanStart(info) &&
               Self::GetFirstStep(info) && test(info);
    });
}
bool IsTaskDone(const XwTutorialInfo& info) {
    return info.m_passQuestNeed < 1 || XwTaskController::IsHandedIn(info.m_passQuestNeed);
}

}  // namespace

const XwConfig<XwTutoriaContext> Self::m_data("/Xml/RC2/guide.pb");

RowPtr<XwTutorialStep> Self::GetStep(int stepId) { return FindRow(m_data->m_stepList, &XwTutorialStep::m_id, stepId); }
RowPtr<XwTutorialInfo> Self::GetInfo(int infoId) { return FindRow(m_data->m_infoList, &XwTutorialInfo::m_id, infoId); }

RowPtr<XwTutorialStep> Self::GetFirstStep(const XwTutorialInfo& info) {
    const auto step = GetStep(info.m_startStepId);
    const bool isLeftOut = step && step->m_actionScene == IN_THE_WORLD && XwSceneDataMgr::CheckAreaTypeIfTown(0);
    return isLeftOut ? GetStep(step->m_nextStepId) : step;
}

RowPtr<XwTutorialInfo> Self::GetCityCanDoInfo(bool isForce) {
    return Choose(E_CITY, isForce, [](const XwTutorialInfo& info) {
        return info.m_passQuestNeed < 1 || XwTaskController::CheckMainTaskFinish(info.m_passQuestNeed);
    });
}
RowPtr<XwTutorialInfo> Self::GetBattleStartCanDoInfo(int levelId, bool isForce) {
    const bool canCatch = XwBattleDataMgr::m_currInstanceInfo.m_isCanCatch;
    return Choose(E_BATTLE_START, isForce, [=](const XwTutorialInfo& info) {
        return IsTaskDone(info) && (info.m_itemNeed < 1 || canCatch) &&
               (info.m_enterBattleLevel < 1 || info.m_enterBattleLevel == levelId);
    });
}
RowPtr<XwTutorialInfo> Self::GetBattleEndCanDoInfo() { return Choose(E_BATTLE_END, true, &IsTaskDone); }

void Self::UpdateFinishedList(const GuideInfoSC& finished) {
    Self& self = *Instance;
    self.m_finishedTrlIdList.insert(self.m_finishedTrlIdList.end(), finished.guideIds.begin(), finished.guideIds.end());
    self.m_finishedKeyStepIdList.insert(self.m_finishedKeyStepIdList.end(), finished.setpIds.begin(),
                                        finished.setpIds.end());
    self.IsSkipTutorial = finished.skipGuide;
}
