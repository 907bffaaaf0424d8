// Real-time fights.
#pragma once

class XwRealPvpWindow {
public:
    static void Create();
};
