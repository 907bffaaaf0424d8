// Notices that run across the screen.
#pragma once
#include <string>

class XwMarqueeWindow {
public:
    static void Create(const std::string& content, int repeat);
};
