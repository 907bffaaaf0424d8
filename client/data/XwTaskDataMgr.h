// The table of tasks, and what goes with it: the day's tasks together, the steps of achievement, scripted dialogues.
#pragma once
#include "XwConfig.h"
#include "quest_table.h"

class XwTaskDataMgr {
public:
    static const XwConfig<XwLocalQuestCntx> m_questCntx;

    // None: there is no such row.
    static const XwLocalTaskInfo* GetTaskItemInfo(int taskId);
    static bool HasDialogue(int id);
    static const XwLocalDialogueInfo* GetDialogueInfoById(int id);
    static const XwLocalDailyQuestInfo& GetDailyInfo();                     // neutral without a row
    static const XwLocalAchievementInfo* GetAchievementInfo(int achIndex);  // past the last step that one

    static int GetRewardFinishCount();                         // notices a day
    static int GetTaskNpcIdByGatherId(int gatherId);           // who wants what lies there; 0: nobody
    static int GetConditionType(const XwLocalTaskInfo& task);  // 23 of "QuestType_23"; 0: none
    static bool IsMythicalAnimalTask(const XwLocalTaskInfo& task);
};
