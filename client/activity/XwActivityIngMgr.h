// The activities under way: two lists on the left, the chosen activity with its rewards on the right. It opens as
// "XwActivityIng"; what the server told is in XwLocalActivityDataMgr.
#pragma once

class XwActivityIngMgr {
public:
    static void OpenActityToContinuLogin();  // on the reward for coming every day
};
