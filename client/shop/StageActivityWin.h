// Rewards step by step.
#pragma once

class StageActivityWin {
public:
    static void CreateWindow();
};
