// The device in one line, as the login server files it.
#pragma once
#include <string>

class XwSystemInfo {
public:
    static const std::string& GetInfo();
};
