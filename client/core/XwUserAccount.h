// The account that this device logged in with last, apart for each friend's server, which never hears of the own one.
// The password lies in the protected store and in no log.
#pragma once
#include <string>

class XwUserAccount {
public:
    static inline std::string friendsServer;  // by its key; empty on the own one
    // What the server calls this device. Whoever knows the own server's name for it can come in there as its guest, so
    // a friend's has another; but for those that were met when all had the same.
    static std::string GetDevice();
    static void NameDevice(bool isNew);  // once for each friend
    static std::string GetAccountId();
    static void SetAccountId(const std::string& id);  // an empty one changes nothing, here and below
    static std::string GetPassword();
    static void SetPassword(const std::string& password);
};
