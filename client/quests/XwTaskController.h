// The task window.
#pragma once

class XwTaskController {
public:
    static void Open(int tab);  // 1 daily, 2 for a reward, 6 errands
};
