// An NPC on a loaded map: the row of the config table, the position, the figure, and the tasks to hand in there.
#pragma once
#include <memory>
#include <vector>

#include "Maths.h"
#include "Ref.h"
#include "task.h"

class XwNpcControllerBase;

// XwSceneNpcInfo shares this list with the NPC's figure, and keeps it up to date.
using NpcTasks = std::shared_ptr<std::vector<TaskData>>;

class XwSceneNpcInfo : public RefTarget {
public:
    XwSceneNpcInfo(const XwLocalNpc& npc, const Ref<XwNpcControllerBase>& controller, NpcTasks tasks);
    ~XwSceneNpcInfo();

    int GetNpcId() const;
    const XwLocalNpc& GetLocalNpcInfo() const { return m_localNpcInfo; }
    const Ref<XwNpcControllerBase>& GetNpcController() const { return npcController; }
    Ref<Object> GetNpcGo() const;                       // the figure
    Vec3 GetBasePosition() const { return m_basePos; }  // initial position
    bool CheckSelf(const Ref<Object>& object) const;
    bool CheckSelf(int npcId) const { return npcId == GetNpcId(); }
    void ShowOrHideNpc(bool isShow);

    // The task whose mark is shown above the head and on maps; null if there is none.
    const TaskData* GetTaskMapShow() const { return GetMapShowTaskData(*m_taskDataList); }
    static const TaskData* GetMapShowTaskData(const std::vector<TaskData>& tasks);

    // Unused: never called, but part of the game's design.
    int GetNpcCheckPointId() const;  // id of the area

private:
    void OnHandleDisPatchTask(int targetId, const TaskData& task);

    const XwLocalNpc& m_localNpcInfo;
    Ref<XwNpcControllerBase> npcController;
    NpcTasks m_taskDataList;
    Vec3 m_basePos;
};
