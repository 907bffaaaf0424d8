#include "XwRewardTaskWindow.h"

#include "XwTaskController.h"
#include "XwTaskWindow.h"

void XwRewardTaskWindow::Create() { XwTaskController::Open(XwTaskWindow::REWARD_TASK_TAB); }
