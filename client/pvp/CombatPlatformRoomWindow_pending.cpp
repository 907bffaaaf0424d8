#include "CombatPlatformRoomWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void CombatPlatformRoomWindow::Create(const PVPRing&, const std::string&, bool) { PENDING(); }
[[gnu::weak]] std::string CombatPlatformRoomWindow::GetCombatPlatformFormation() { return PENDING(); }
[[gnu::weak]] int CombatPlatformRoomWindow::GetCombatPlatformFormationPetCount() { return PENDING(); }
