#include "XwRewardTaskWindow.h"

#include "XwTaskWindow.h"
#include "XwUIDataMgr.h"

void XwRewardTaskWindow::Create() { XwTaskWindow::Open(XwTaskWindow::REWARD_TASK_TAB); }

UI_ROUTE(OPENUI_REWARD_TASK) { XwRewardTaskWindow::Create(); }
