// A description of this device in one line, for the login server.
#pragma once
#include <string>

class XwSystemInfo {
public:
    static const std::string& GetInfo();
};
