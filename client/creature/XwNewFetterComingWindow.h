// Bonds that have just come about.
#pragma once
#include <vector>

class XwNewFetterComingWindow {
public:
    static void Create(const std::vector<int>& fetterIds);
};
