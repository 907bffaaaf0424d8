#include "XwTaskDataMgr.h"

#include "Engine.h"
#include "Format.h"
#include "Log.h"
#include "TaskKind.h"

const XwConfig<XwLocalQuestCntx> XwTaskDataMgr::m_questCntx("/Xml/RC2/allQuest.pb");
static const XwModelManager s_tasks(XwTaskDataMgr::m_questCntx, &XwLocalQuestCntx::m_taskList,
                                    &XwLocalTaskInfo::questId);

RowPtr<XwLocalTaskInfo> XwTaskDataMgr::GetTaskItemInfo(int taskId) { return s_tasks.Get(taskId); }

bool XwTaskDataMgr::HasDialogue(int id) {
    return FindRow(m_questCntx->m_DialogueList, &XwLocalDialogueInfo::m_Id, id) != nullptr;
}
RowPtr<XwLocalDialogueInfo> XwTaskDataMgr::GetDialogueInfoById(int id) {
    const auto row = FindRow(m_questCntx->m_DialogueList, &XwLocalDialogueInfo::m_Id, id);
    if (!row) Log::Error(Format("[{0}]没有这段情景对话: {1}", Time::FrameCount(), id));
    return row;
}

const XwLocalDailyQuestInfo& XwTaskDataMgr::GetDailyInfo() {
    static const XwLocalDailyQuestInfo none;
    return m_questCntx->m_dailyList.empty() ? none : m_questCntx->m_dailyList[0];
}

RowPtr<XwLocalAchievementInfo> XwTaskDataMgr::GetAchievementInfo(int achIndex) {
    const auto& steps = m_questCntx->m_achievementList;
    return steps.empty() ? nullptr : &steps[size_t(std::clamp(achIndex, 0, int(steps.size()) - 1))];
}

int XwTaskDataMgr::GetRewardFinishCount() {
    return m_questCntx->m_rewardConfig ? m_questCntx->m_rewardConfig->m_rewardFinishNum : 0;
}

int XwTaskDataMgr::GetTaskNpcIdByGatherId(int gatherId) {
    const auto task = FindRow(m_questCntx->m_taskList, [=](const XwLocalTaskInfo& row) {
        return XwTaskDataMgr::GetConditionType(row) == TaskKind::GATHER && row.conditionArgs == gatherId;
    });
    return task ? task->completeNpc : 0;
}

int XwTaskDataMgr::GetConditionType(const XwLocalTaskInfo& task) {
    static const std::string PREFIX = "QuestType_";
    return task.conditionType.starts_with(PREFIX) ? std::atoi(task.conditionType.c_str() + PREFIX.size()) : 0;
}

bool XwTaskDataMgr::IsMythicalAnimalTask(const XwLocalTaskInfo& task) {
    return task.conditionType.find("QuestType_56") != std::string::npos ||
           task.conditionType.find("QuestType_58") != std::string::npos;
}
