// The kinds of fights between players, also used as `battleType` of results.
#pragma once

enum PvpKind : int { REAL = 1, ARENA, FRIENDLY, GYM, ROYAL, TEAM, LAST_STANDING, BALANCE, PEAK };
