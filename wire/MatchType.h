// The kinds of matches that PVPRequestMatchCS can request.
#pragma once
#include "Enum.h"

XW_ENUM(MatchType, REAL, ROYAL = 2, LAST_STANDING = 4, PEAK = 16);
