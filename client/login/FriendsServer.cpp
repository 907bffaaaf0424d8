#include "FriendsServer.h"

#include <unistd.h>

#include <iostream>

#include "Platform.h"
#include "Settings.h"
#include "Transfer.h"
#include "XwUserAccount.h"

static Transfer::Handle AskForKey(const std::string& address) {
    const auto meeting = Transfer::Get(address + "/key");
    while (!meeting->IsFinished()) Platform::Wait(0.01f);
    return meeting;
}

static bool IsFriend() {
    if (!isatty(STDIN_FILENO)) return false;
    std::cerr << "Is that your friend, on a new machine or with a new game? Type yes: " << std::flush;
    std::string answer;
    return std::getline(std::cin, answer) && answer == "yes";
}

static bool IsThisMachine(const std::string& address) {
    // Only digits may follow the host: "http://127.0.0.1:9501@there" leads elsewhere.
    const auto isAt = [&](const std::string& host) {
        return address.starts_with(host) && address.find_first_not_of("0123456789", host.size()) == address.npos;
    };
    return isAt("http://127.0.0.1:") || isAt("http://localhost:");
}

bool MeetServer(std::string& address) {
    if (address.find("://") == address.npos) address.insert(0, "https://");
    while (address.ends_with('/')) address.pop_back();
    XwUserAccount::friendsServer.clear();
    Transfer::Know("");
    if (IsThisMachine(address)) return true;
    if (!address.starts_with("https://")) {
        std::cerr << "Your password would cross the network in the clear. The line begins with https://" << std::endl;
        return false;
    }
    const std::string setting = "Key of " + address;
    std::string key = Settings::GetText(setting);
    Transfer::Know(address, key);
    std::cerr << "Knocking at " << address << std::endl;
    Transfer::Handle meeting = AskForKey(address);
    if (!meeting->Status() && !key.empty()) {
        Transfer::Know(address, "");
        meeting = AskForKey(address);
        if (meeting->Status()) {
            std::cerr << "Somebody else than last time answers there." << std::endl;
            if (!IsFriend()) return false;
        }
    }
    if (!meeting->Status()) {
        std::cerr
            << "Nobody answers. Is your friend's ./play --host running, and is this the line that it shows today? "
               "Is his firewall open for the ports 9501 and 9502?"
            << std::endl;
        return false;
    }
    constexpr size_t KEY = 52;  // length of "sha256//" and the hash; checked because it is stored
    const bool hasKey =
        !meeting->HasFailed() && meeting->Body().starts_with("sha256//") && meeting->Body().size() == KEY;
    // The key may also be known from another address.
    const bool isNew = !hasKey || !Settings::HasText(meeting->Body());
    if (hasKey) Settings::SetText(setting, key = meeting->Body());
    if (hasKey) Transfer::Know(address, key);
    else Transfer::Know(address);  // its certificate must be signed by an authority
    XwUserAccount::friendsServer = " " + (hasKey ? key : address);
    XwUserAccount::NameDevice(isNew);
    return true;
}
