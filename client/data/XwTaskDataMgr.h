// The config tables of tasks, and of what belongs to them: the rules for daily tasks, achievement steps, scripted
// dialogues.
#pragma once
#include "XwConfig.h"
#include "task_tables.h"

class XwTaskDataMgr {
public:
    static const XwConfig<XwLocalQuestCntx> m_questCntx;

    // These return null if there is no such row.
    static RowPtr<XwLocalTaskInfo> GetTaskItemInfo(int taskId);
    static bool HasDialogue(int id);
    static RowPtr<XwLocalDialogueInfo> GetDialogueInfoById(int id);
    static const XwLocalDailyQuestInfo& GetDailyInfo();                      // default values if there is no row
    static RowPtr<XwLocalAchievementInfo> GetAchievementInfo(int achIndex);  // the last step if the index is too high

    static int GetRewardFinishCount();                         // notices per day
    static int GetConditionType(const XwLocalTaskInfo& task);  // 23 for "QuestType_23"; 0 if none

    // Unused: never called, but part of the game's design.
    static int GetTaskNpcIdByGatherId(int gatherId);  // NPC who wants what can be gathered there; 0 if none
    static bool IsMythicalAnimalTask(const XwLocalTaskInfo& task);
};
