#include "XwBattleEntityManager.h"

#include "Pending.h"

// clang-format off
XW_COMPONENT(XwBattleEntityManager)
