// Hooks for the game's usage statistics. They do nothing, since there is no service that collects them.
#pragma once
#include <string>

class XwStatisticsSdk {
public:
    static void Login(int /*playerId*/, const std::string& /*name*/, int /*srvId*/, const std::string& /*platform*/,
                      int /*lv*/) {}
    static void Logout() {}
    static void LevelFinish(int /*result*/) {}  // level_succeed or level_failure
    static void PayStart(int /*money*/, const std::string& /*productCode*/) {}
    static constexpr int level_succeed = 1, level_failure = -1;
};
