#include "XwUICharacterChangeWindow.h"

#include "Pending.h"

// clang-format off
[[gnu::weak]] void XwUICharacterChangeWindow::Create(const Creature&, const Refs<XwCharacterEntity>&, Confirm, Cancel, const Creature&, const Creature&) { PENDING(); }
