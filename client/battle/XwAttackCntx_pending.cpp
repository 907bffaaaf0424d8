#include "Pending.h"
#include "XwAttackCntx.h"

// clang-format off
[[gnu::weak]] XwAttackCntx XwAttackCntx::Create(XwBullet::Info&, XwCharacterEntity&) { return PENDING(); }
