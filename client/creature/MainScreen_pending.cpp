#include "Pending.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwGetBadgeWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwHeroesWindow.h"
#include "XwNewFetterComingWindow.h"

// clang-format off
[[gnu::weak]] void XwGetCharacterWindow::Create(const Card&, const std::string&, Callback<> closed) { PENDING(); closed(); }
[[gnu::weak]] void XwCharacterGetPetEffWindow::Create(int, Callback<> closed, bool) { PENDING(); closed(); }
[[gnu::weak]] void XwNewFetterComingWindow::Create(const std::vector<XwNewFetterComingInfo>&) { PENDING(); }
[[gnu::weak]] void XwHeroesWindow::CreateAndShowSummonWindow() { PENDING(); }
[[gnu::weak]] void XwGetBadgeWindow::ShowOpenBadge() { PENDING(); }
