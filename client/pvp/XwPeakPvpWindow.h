// The peak: three teams of three, best of three rounds.
#pragma once

class XwPeakPvpWindow {
public:
    static void CreatWindow();
};
