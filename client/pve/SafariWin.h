// The way into the catching zone.
#pragma once

class SafariWin {
public:
    static void Create();
};
