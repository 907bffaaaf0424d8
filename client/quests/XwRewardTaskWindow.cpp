#include "XwRewardTaskWindow.h"

#include "XwTaskController.h"
#include "XwTaskWindow.h"
#include "XwUIDataMgr.h"

void XwRewardTaskWindow::Create() { XwTaskController::Open(XwTaskWindow::REWARD_TASK_TAB); }

PLACE(OPENUI_REWARD_TASK) { XwRewardTaskWindow::Create(); }
