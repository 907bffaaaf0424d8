#include "Pending.h"
#include "RuleWindow.h"
#include "XwCheckPointTips.h"
#include "XwComeResourceWindow.h"
#include "XwComeUpTipsWindow.h"
#include "XwShowBoxReward.h"
#include "XwTaskFinishTips.h"

// clang-format off
using Name = const std::string&;
using Items = const std::vector<ItemMsg>&;
[[gnu::weak]] void XwShowBoxReward::CreatWindow(Items) { PENDING(); }
[[gnu::weak]] void XwShowBoxReward::SetLocalData(Items) { PENDING(); }
[[gnu::weak]] void XwCheckPointTips::ShowTips(int) { PENDING(); }
[[gnu::weak]] void XwTaskFinishTips::ShowTips(const XwLocalTaskInfo&) { PENDING(); }
[[gnu::weak]] void XwTaskFinishTips::RemoveTask(const XwLocalTaskInfo&) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::AddTipContent(Name, int) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::AddTipContent(const std::vector<std::string>&, const std::vector<int>&) { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::Hide() { PENDING(); }
[[gnu::weak]] void XwComeResourceWindow::CleanTips() { PENDING(); }
[[gnu::weak]] void XwComeUpTipsWindow::AddTipContent(int, Callback<>, Callback<>) { PENDING(); }
[[gnu::weak]] void XwComeUpTipsWindow::Hide() { PENDING(); }
[[gnu::weak]] void RuleWindow::Create(Name) { PENDING(); }
[[gnu::weak]] void RuleWindow::Show(Name) { PENDING(); }
[[gnu::weak]] void XwTeamRuleWin::CreateWin(Name) { PENDING(); }
[[gnu::weak]] void XwQuestTipsWindow::ShowQuestTipsWindow(Name, Name) { PENDING(); }
