// The hall of the ring, with its rooms.
#pragma once

class CombatPlatformWindow {
public:
    static void CreateCombatPlatformHallWin();
};
