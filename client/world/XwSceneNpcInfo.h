// A person on a loaded map: the row of the table, the place, the figure, and the tasks that are ended there.
#pragma once
#include <memory>
#include <vector>

#include "Maths.h"
#include "Ref.h"
#include "tasks.h"
#include "tile_map.h"

class XwNpcControllerBase;

// The figure and its record share one list; the record hears of changes first.
using NpcTasks = std::shared_ptr<std::vector<TaskData>>;

class XwSceneNpcInfo : public Living {
public:
    XwSceneNpcInfo(const XwLocalNpc& npc, const Ref<XwNpcControllerBase>& controller, NpcTasks tasks);
    ~XwSceneNpcInfo();

    int GetNpcId() const;
    int GetNpcCheckPointId() const;  // the area
    const XwLocalNpc& GetLocalNpcInfo() const { return m_localNpcInfo; }
    const Ref<XwNpcControllerBase>& GetNpcController() const { return npcController; }
    Ref<Object> GetNpcGo() const;                       // what carries the picture
    Vec3 GetBasePosition() const { return m_basePos; }  // where the figure was put
    bool CheckSelf(const Ref<Object>& object) const;
    bool CheckSelf(int npcId) const { return npcId == GetNpcId(); }
    void ShowOrHideNpc(bool isShow);

    // The task to mark over the head and on maps; none: there is none.
    const TaskData* GetTaskMapShow() const { return GetMapShowTaskData(*m_taskDataList); }
    static const TaskData* GetMapShowTaskData(const std::vector<TaskData>& tasks);

private:
    void OnHandleDisPatchTask(int targetId, const TaskData& task);

    const XwLocalNpc& m_localNpcInfo;
    Ref<XwNpcControllerBase> npcController;
    NpcTasks m_taskDataList;
    Vec3 m_basePos;
};
