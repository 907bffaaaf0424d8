#include "XwRewardTaskWindow.h"

#include "XwTaskController.h"
#include "XwUIDataMgr.h"

void XwRewardTaskWindow::Create() { XwTaskController::Open(XwTaskController::REWARD_TASK_TAB); }

UI_ROUTE(OPENUI_REWARD_TASK) { XwRewardTaskWindow::Create(); }
