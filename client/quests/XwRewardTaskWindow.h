// Tasks for a reward.
#pragma once

class XwRewardTaskWindow {
public:
    static void Create();
};
