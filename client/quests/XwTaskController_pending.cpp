#include "Pending.h"
#include "XwTaskController.h"

// clang-format off
[[gnu::weak]] void XwTaskController::Open(int) { PENDING(); }
[[gnu::weak]] const TaskData* XwTaskController::GetMainTask() { return PENDING(); }
[[gnu::weak]] std::vector<TaskData> XwTaskController::GetTaskDataByNpc(int) { return PENDING(); }
[[gnu::weak]] bool XwTaskController::CheckMainTaskFinish(int) { return PENDING(); }
[[gnu::weak]] bool XwTaskController::IsGatherItemInCurrMainTask(int) { return PENDING(); }
[[gnu::weak]] void XwTaskController::CompleteTask(const TaskData&) { PENDING(); }
[[gnu::weak]] void XwTaskController::Close() { PENDING(); }
[[gnu::weak]] void XwTaskController::ChecShowRedPoint() { PENDING(); }
