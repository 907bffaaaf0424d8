#include "XwTaskDataMgr.h"

#include "XwConfig.h"

static const XwConfig<XwLocalQuestCntx> s_file("/Xml/RC2/allQuest.pb");
static const XwModelManager s_tasks(s_file, &XwLocalQuestCntx::m_taskList, &XwLocalTaskInfo::questId);

const XwLocalTaskInfo* XwTaskDataMgr::GetTaskItemInfo(int taskId) { return s_tasks.Get(taskId); }
