#include "Pending.h"
#include "XwGetBadgeWindow.h"
#include "XwHeroesWindow.h"
#include "XwNewFetterComingWindow.h"

// clang-format off
[[gnu::weak]] void XwNewFetterComingWindow::Create(const std::vector<XwNewFetterComingInfo>&) { PENDING(); }
[[gnu::weak]] void XwHeroesWindow::CreateAndShowSummonWindow() { PENDING(); }
[[gnu::weak]] void XwGetBadgeWindow::ShowOpenBadge() { PENDING(); }
