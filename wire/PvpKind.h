// The kinds of fights among players, as both sides number them: also the `battleType` of results.
#pragma once

enum PvpKind : int { REAL = 1, ARENA, FRIENDLY, GYM, ROYAL, TEAM, LAST_STANDING, BALANCE, PEAK };
