#include "CombatPlatformRoomWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void CombatPlatformRoomWindow::Create(const PVPRing&, const std::string&, bool) { PENDING(); }
