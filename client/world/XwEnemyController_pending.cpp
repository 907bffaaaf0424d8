#include "Pending.h"
#include "XwEnemyController.h"

XW_COMPONENT(XwEnemyController)

// clang-format off
[[gnu::weak]] void XwEnemyController::Init(const Enemy&, int) { PENDING(); }
[[gnu::weak]] int XwEnemyController::GetEnemyId() const { return PENDING(); }
[[gnu::weak]] int XwEnemyController::GetLocalEnemyId() const { return PENDING(); }
