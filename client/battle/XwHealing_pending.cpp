#include "Pending.h"
#include "XwHealing.h"

// clang-format off
[[gnu::weak]] XwHealing XwHealing::Create(const XwCharacterProfHealingInfo&, XwCharacterEntity&, int) { return PENDING(); }
[[gnu::weak]] XwHealing XwHealing::Create(const std::string&, float, float, float) { return PENDING(); }
