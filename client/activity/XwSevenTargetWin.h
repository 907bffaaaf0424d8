// Targets of the first seven days.
#pragma once

class XwSevenTargetWin {
public:
    static void CreateWindow();
};
