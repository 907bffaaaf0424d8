#include "XwTaskListPanel.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] Ref<Object> XwTaskListPanel::Create(const std::vector<TaskData>&, const Ref<Object>&, Vec3) { return PENDING(); }
[[gnu::weak]] Ref<Object> XwTaskDescPanel::Create(const TaskData&, const Ref<Object>&, Vec3) { return PENDING(); }
