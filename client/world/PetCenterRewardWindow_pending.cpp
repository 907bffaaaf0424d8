#include "PetCenterRewardWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void PetCenterRewardWindow::ShowReward(const ReceiveVorlCenterRewardSC&) { PENDING(); }
