// The kinds of fights between players, also used as `battleType` of results.
#pragma once
#include "Enum.h"

enum PvpKind : int { REAL = 1, ARENA, FRIENDLY, GYM, ROYAL, TEAM, LAST_STANDING, BALANCE, PEAK };

// Results of fights between players. Both defeats count alike; the server only sends LOST.
XW_ENUM(PvpResult, WON = 1, LOST, LOST_OTHERWISE);
