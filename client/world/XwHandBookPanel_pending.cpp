#include "XwHandBookPanel.h"

#include "Pending.h"
#include "XwMythicalAnimalsTips.h"

// clang-format off
[[gnu::weak]] void XwHandBookPanel::Show(const Ref<Object>&, const std::vector<int>&, int) { PENDING(); }
[[gnu::weak]] void XwMythicalAnimalsTips::Create(const std::vector<CatchRemainInfo>&, Vec3, const Ref<Object>&) { PENDING(); }
