// The main screen's clock stands still there, until this ends.
#pragma once
#include "Days.h"

struct At {
    explicit At(DateTime time) { Set(time); }
    ~At() { Clock::Release(); }
    static void Set(DateTime time) { Clock::Set(time.AddSeconds(-Days::ZONE)); }
};
