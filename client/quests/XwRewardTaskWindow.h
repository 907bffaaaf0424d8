// The notice board: a page of the task window.
#pragma once

class XwRewardTaskWindow {
public:
    static void Create();
};
