#include "XwUIEnterWinPVP.h"

#include "Pending.h"

// clang-format off
XW_COMPONENT(XwUIEnterWinPVP)
