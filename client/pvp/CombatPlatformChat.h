// Names of servers, as the ring shows them.
#pragma once
#include <string>

class CombatPlatformChat {
public:
    static std::string GetServerName(int serverId);  // empty for an unknown one
};
