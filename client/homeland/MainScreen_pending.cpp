#include "Pending.h"
#include "PetHomeLandAreaListWindow.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSelectUI.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomeTender.h"
#include "PetHomeTrainCabinWindow.h"
#include "PetHomeWishingPool.h"
#include "PetHomelandBossWindow.h"

// clang-format off
[[gnu::weak]] void PetHomeTender::CreatWindow(int, int) { PENDING(); }
[[gnu::weak]] void PetHomeLandSelectUI::Create(const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void PetHomeWishingPool::CreatWindow(int, int, int) { PENDING(); }
[[gnu::weak]] void PetHomeTrainCabinWindow::CreatWindow() { PENDING(); }
[[gnu::weak]] void PetHomeLandWorkShop::PetWorkShopCreat(int, int) { PENDING(); }
[[gnu::weak]] void PetHomelandBossWindow::Create() { PENDING(); }
[[gnu::weak]] void PetHomeLandAreaListWindow::CreateWindow(const rec::List<HomelandArea>&) { PENDING(); }
[[gnu::weak]] void PetHomeLandFarmWindow::CreateWindow(const rec::List<Farm>&) { PENDING(); }
