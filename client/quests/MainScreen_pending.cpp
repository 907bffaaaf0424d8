#include "Pending.h"
#include "DialogueMgr.h"
#include "TaskFinishWindow.h"
#include "XwTaskCityShowPanel.h"
#include "XwTutorialMgr.h"
#include "XwWeakTutorialMgr.h"

// clang-format off
[[gnu::weak]] void TaskFinishWindow::Create(Callback<> closed, int) { PENDING(); closed(); }
[[gnu::weak]] void DialogueMgr::F_Start(int) { PENDING(); }
[[gnu::weak]] void XwTutorialMgr::CheckAndDoCityTutorial() { PENDING(); }
[[gnu::weak]] void XwWeakTutorialMgr::CheckAndDoCityTutorial() { PENDING(); }
[[gnu::weak]] void XwTaskCityShowPanel::ShowTaskPanel() { PENDING(); }
