// The more buy it, the cheaper it is.
#pragma once

class XwGroupBuyWindow {
public:
    static void Create();
};
