// The player's tasks as sent by the server, and the requests about them. For each task that arrives, TASK_CHANGED is
// broadcast before it is stored, and CST_DISPATCH_TASK afterwards for the NPC who receives the task. Then
// CST_UPDATE_ACH_INFO follows for everything that shows tasks.
#pragma once
#include <vector>

#include "Callback.h"
#include "RowPtr.h"
#include "XwSingleton.h"
#include "task.h"

class XwTaskController : public XwSingleton<XwTaskController> {
public:
    using Tasks = std::vector<TaskData>;
    static inline bool m_isActive = false;  // a task's dialogue or reward is on the screen now

    // ---- Queries. Pointers are null if there is no such task
    static RowPtr<TaskData> GetMainTask();  // the current one, maybe still locked; null after the end of the story
    static RowPtr<TaskData> GetCurrentMainTask();  // the same, but null until it has begun
    static const TaskData* GetTaskDataById(int id);
    static Tasks GetTasksToVisit(int npcId);      // running tasks, except the main one, that want a talk with this NPC
    static RowPtr<TaskData> GetHeldNotice();      // the notice that the player has accepted
    static bool IsKindOpen(int type);             // whether the player's level allows tasks of this type
    static Tasks GetTaskDataByType(int type);     // sorted for lists: those that can be handed in come first
    static Tasks GetTaskDataByNpc(int npcId);     // not handed in yet, and to be handed in to this NPC
    static Tasks GetCanFinishTaskList(int type);  // finished, but not handed in yet
    static Tasks GetCityShowAllTask();            // for the main screen
    static std::vector<Tasks> GetAreaTaskDataList();  // area tasks, grouped by area
    static Tasks GetAreaTaskByAreaId(int areaId);
    static bool IsDone(int taskId);      // whether its target is reached, even if it isn't handed in yet
    static bool IsHandedIn(int taskId);  // always false for main, side and world tasks: they are forgotten then
    static bool CheckMainTaskFinish(int taskId);  // whether the story has gone past this main task
    static bool IsGatherItemInCurrMainTask(int gatherId);

    // ---- Rewards for completing several tasks
    static bool CheckDayCanGet();
    static bool CheckAchCanGet(int points, int index);
    static bool CanGetRewardAchTask();
    static int GetDayCumulateReward();  // drop id of the next one
    static bool ChecShowRedPoint();     // for the whole task window; the next three are for its pages
    static bool CheckDayRedPoint();
    static bool CheckRewardRedPoint();
    static bool CheckAchRedPoint();

    // ---- Requests
    static void SendUpdataTaskList();
    static void RenewOldList();  // asks for the tasks of today if the server hasn't sent them
    static void CompleteTask(const TaskData& task,
                             const std::vector<CreatureId>& creatures = {});  // hands in the task, with these creatures
    static void SendAcquireTaskMessage(int taskId, Callback<> accepted, bool acquire = true);
    static void GetTaskAward();
    static void GetAchAward();
    static void SendRenounceOrAcceptTask(int index);  // accepts the notice with this id; 0 returns the accepted one
    static void CompleteRewardTask();
    static void SendQuickFinishTask();

    static inline int m_lastHandIn = 0;             // id of the task that was handed in last
    static inline int m_LastLv = 0;                 // the player's level before the last hand-in
    int taskCount = 0, taskIndex = 0;               // daily tasks handed in; rewards collected for that
    int achCount = 0, achIndex = 0;                 // achievement points; rewards collected for them
    int rewardTaskDoneCount = 0, refreshCount = 0;  // notices completed, and refreshes of the board, today
    bool m_isCreatureInReward = false;              // whether the reward that is expected now includes a creature

    // Unused: never called, but part of the game's design.
    static Tasks GetAreaTaskByWorldTask();  // running ones of the current area; none unless a world task runs there
    static bool IsShowBackCityBtn();        // whether the current main task can be handed in

private:
    friend XwSingleton;
    XwTaskController();
    void OnTaskUpdate(const GetTaskListSC& reply, bool isWhole);
    void StoreTask(const TaskData& task);
    void OnCompleteTesk();
    void OnRequireTask();

    Tasks taskList;          // sorted by id
    int64_t m_listTime = 0;  // server time at which the whole list arrived, in ms
    Callback<> m_acquireCallback;
    std::vector<CreatureId> m_handedOver;  // creatures that are handed in by the pending request
};
