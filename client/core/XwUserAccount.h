// The account that this device logged in with last, apart for each friend's server, which never hears of the own one.
// The password lies in the protected store and in no log.
#pragma once
#include <string>

class XwUserAccount {
public:
    static inline std::string friendsServer;  // by its key; empty on the own one
    static std::string GetAccountId();
    static void SetAccountId(const std::string& id);  // an empty one changes nothing, here and below
    static std::string GetPassword();
    static void SetPassword(const std::string& password);
};
