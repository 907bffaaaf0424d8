// The player's tasks: what the server told of them, requests about them, and the task window. Whoever shows tasks
// hears CST_UPDATE_ACH_INFO after each change; people on the map hear CST_DISPATCH_TASK of theirs.
#pragma once
#include <vector>

#include "Callback.h"
#include "XwSingleton.h"
#include "quest_table.h"
#include "tasks.h"

class XwTaskWindow;

class XwTaskController : public XwSingleton<XwTaskController> {
public:
    using Tasks = std::vector<TaskData>;
    static inline bool m_isActive = false;  // a task's dialogue or reward is on the screen

    // ---- The window
    static void Open(int tab);  // one of XwTaskWindow::Tab
    static void Close();

    // ---- Asking for tasks. None: there is no such task
    static const TaskData* GetMainTask();         // the step of the main line at hand; none: it is over
    static const TaskData* GetCurrentMainTask();  // the same, once it has begun
    static const TaskData* GetTaskDataById(int id);
    static Tasks GetErrandsTo(int npcId);             // running ones that send the player to him for a talk
    static const TaskData* GetHeldNotice();           // taken off the board; none: he holds none
    static bool IsKindOpen(int type);                 // the player has come far enough to hear of such tasks
    static Tasks GetTaskDataByType(int type);         // in the order of lists: what can be handed in first
    static Tasks GetTaskDataByNpc(int npcId);         // handed in there, and not yet
    static Tasks GetCanFinishTaskList(int type);      // waiting to be handed in
    static Tasks GetCityShowAllTask();                // for the main screen
    static std::vector<Tasks> GetAreaTaskDataList();  // those of each area together
    static Tasks GetAreaTaskByAreaId(int areaId);
    static Tasks GetAreaTaskByWorldTask();        // of the present area, once its first task has begun
    static bool IsDone(int taskId);               // as often as asked for, be it handed in or not
    static bool IsHandedIn(int taskId);           // of a list; what belongs to a story is forgotten then
    static bool CheckMainTaskFinish(int taskId);  // the main line is past it
    static bool IsShowBackCityBtn();              // the step at hand can be handed in
    static bool IsGatherItemInCurrMainTask(int gatherId);

    // ---- Rewards for many of them
    static bool CheckDayCanGet();
    static bool CheckAchCanGet(int points, int index);
    static bool CanGetRewardAchTask();
    static int GetDayCumulateReward();  // the drop of the next one
    static bool ChecShowRedPoint();     // something waits in the window of the tasks; on one of its pages:
    static bool CheckDayRedPoint();
    static bool CheckRewardRedPoint();
    static bool CheckAchRedPoint();
    static bool CanAcceptRewardTask();  // else the player knows why not

    // ---- Requests
    static void SendUpdataTaskList();
    static void CompleteTask(const TaskData& task,
                             const std::vector<int64_t>& creatures = {});  // hands it in, with them
    static void SendAcquireTaskMessage(int taskId, Callback<> accepted, bool acquire = true);
    static void GetTaskAward();
    static void GetAchAward();
    static void SendRenounceOrAcceptTask(int index);  // of a notice; 0 gives back the one at hand
    static void CompleteRewardTask();
    static void SendQuickFinishTask();

    // ---- To where a task goes on
    static bool JumpToTaskTarget(const XwLocalTaskInfo& task);  // true: a team window has opened
    static bool ChechJump(const XwLocalTaskInfo& task);         // whether its button leads anywhere

    static inline int m_lastHandIn = 0;             // id of the task that was handed in last
    static inline int m_LastLv = 0;                 // the player's level before the last hand-in
    int taskCount = 0, taskIndex = 0;               // daily ones handed in; rewards for that
    int achCount = 0, achIndex = 0;                 // points, and rewards for them
    int rewardTaskDoneCount = 0, refreshCount = 0;  // of notices, today

private:
    friend XwSingleton;
    XwTaskController();
    void OnTaskUpdate(const GetTaskListSC& reply, bool isWhole);
    void Keep(const TaskData& task);
    void OnCompleteTesk();
    void OnRequireTask();
    void GetCardAward(const GetCardsSC& reply);

    Tasks taskList;  // by id
    Callback<> m_acquireCallback;
    std::vector<int64_t> m_handedOver;  // creatures that go with the hand-in under way
    bool m_isCreatureDue = false;       // its reward is one
};
