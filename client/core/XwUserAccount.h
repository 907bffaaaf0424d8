// The account that last logged in on this device. There is one for the player's own server and one for each friend's
// server, which never receives the others. The passwords of earlier accounts are kept, too, so that players who share
// the device can take turns. Passwords are in the protected store and never logged.
#pragma once
#include <string>

#include "Settings.h"

class XwUserAccount {
public:
    // Key of the friend's server; empty for the player's own.
    static inline std::string& friendsServer = Settings::visitedServer;
    // The name that the server knows this device by. Anyone who knows the one used on the player's own server can log
    // in there as this device's guest. Therefore each friend's server gets a different name, except those that already
    // knew the device when all servers were given the same one.
    static std::string GetDevice();
    // Chooses the name when a friend's server is used for the first time. `isNew`: it doesn't know this device yet.
    static void ChooseDeviceName(bool isNew);
    static std::string GetAccountId();
    static void SetAccountId(const std::string& id);  // no-op if empty; the same for SetPassword
    static std::string GetPassword(const std::string& account = GetAccountId());  // empty if it isn't stored here
    static void SetPassword(const std::string& password);                         // of GetAccountId()
    static bool IsGuest();  // whether the last login was as a guest, without that account
    static void SetGuest(bool isGuest);
    // Name of the avatar that plays without an account; empty if unknown. SetGuestName is a no-op unless IsGuest.
    static std::string GetGuestName();
    static void SetGuestName(const std::string& name);
};
