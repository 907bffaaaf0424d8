// Events of the game's own statistics. No service collects them: nothing leaves the game. A span of events would begin
// with an id from that service, so only those that open one get as far as Post.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <variant>
#include <vector>

class XwStatisticsSdk {
public:
    static void DeviceBoot(const std::string& code, const std::string& info, const std::string& platform,
                           const std::string& version);
    static void DeviceShutdown();
    static void Login(int64_t playerId, const std::string& name, int srvId, const std::string& platform, int lv);
    static void Logout();
    static void SetPlayerLv(int lv);
    static void LevelStart(int level);
    static void LevelFinish(int result);  // level_succeed or level_failure
    static void PayStart(int money, const std::string& productCode);
    static void PayFinish(int result, const std::string& ext);
    static constexpr int level_succeed = 1, level_failure = -1;
};
