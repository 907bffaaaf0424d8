// The cards of the two entry windows: against the game up to MBKT, against players after it.
#pragma once
#include "Enum.h"

// clang-format off
XW_ENUM(enEnterWinStyle,
    None = -1, XLJ, GJZL, SDTH, SSLQ, TEAM_PVE, SLDH, JMSH = 7, JLTX, MBKT, DZZX, LMDS, HJDZ, XZDD, DGZB, TEAM_PVP,
    JDLS, JDLT, XODWD, MAX);
// clang-format on
