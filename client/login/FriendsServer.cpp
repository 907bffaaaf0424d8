#include "FriendsServer.h"

#include <unistd.h>

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Platform.h"
#include "ServerKey.h"
#include "Settings.h"
#include "Transfer.h"
#include "XwUserAccount.h"

// Requests the server's key. If the connection fails, tells the player and returns null. An error status is a valid
// reply: servers whose certificate is signed by an authority need no /key.
static Transfer::Handle AskForKey(const std::string& address) {
    const auto meeting = Transfer::Get(address + "/key");
    while (!meeting->IsFinished()) Platform::Wait(0.01f);
    constexpr int FIRST_ERROR_STATUS = 300;
    if (!meeting->HasFailed() || meeting->HasOtherKey() || meeting->Status() >= FIRST_ERROR_STATUS) return meeting;
    std::cerr << "The server doesn't answer. Check that your friend's ./play --host is running, that you have used the "
                 "command it shows now, and that their firewall allows ports 9501 and 9502."
              << std::endl;
    return nullptr;
}

static bool IsFriend() {
    if (!isatty(STDIN_FILENO)) return false;
    std::cerr << "Has your friend moved to another computer or deleted the game's data? Type yes to connect: "
              << std::flush;
    std::string answer;
    return std::getline(std::cin, answer) && answer == "yes";
}

// Whether only the player's own account listens at this port of this machine. Another account could run a server that
// has been tampered with.
static bool IsOwnPort(int port) {
    constexpr const char* LISTENING = "0A";
    char end[6] = "";
    std::snprintf(end, sizeof end, ":%04X", port & 0xFFFF);
    bool isOwn = false;
    for (const char* list : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        std::ifstream sockets(list);
        for (std::string line; std::getline(sockets, line);) {
            std::string number, from, to, state, queues, timer, tries;
            uid_t account = 0;
            std::istringstream(line) >> number >> from >> to >> state >> queues >> timer >> tries >> account;
            if (state != LISTENING || !from.ends_with(end)) continue;
            if (account != getuid()) return false;
            isOwn = true;
        }
    }
    return isOwn;
}

static bool IsOwnServer(const std::string& address) {
    // Only digits may follow the host: "http://127.0.0.1:9501@there" leads elsewhere.
    const auto isAt = [&](const std::string& host) {
        return address.starts_with(host) && address.find_first_not_of("0123456789", host.size()) == address.npos &&
               IsOwnPort(std::atoi(address.c_str() + host.size()));
    };
    return isAt("http://127.0.0.1:") || isAt("http://localhost:");
}

// Removes the key from the address and returns it, or nullopt if there is none. Ignores upper case, punctuation and
// invisible characters, which chat programs or copying may have added.
static std::optional<std::string> TakeKey(std::string& address) {
    std::string lower = address + "/";
    for (char& c : lower) c = char(std::tolower(static_cast<unsigned char>(c)));
    constexpr std::string_view BEGIN = "/key/";
    const size_t host = lower.find("://") + 3, start = lower.find(BEGIN, host);
    if (start == lower.npos) {
        const size_t path = lower.find('/', host);
        const std::string_view rest = std::string_view(address).substr(std::min(path, address.size()));
        if (rest.empty() || !BEGIN.starts_with(lower.substr(path, rest.size()))) return {};
        address.resize(path);  // the command was cut off before the key
        return "";
    }
    address.resize(start);
    std::string key = lower.substr(start + BEGIN.size());
    std::erase_if(key, [](unsigned char c) { return !std::isalnum(c); });
    return key;
}

bool ConnectToFriend(std::string& address, bool* hasOtherKey) {
    if (address.find("://") == address.npos) address.insert(0, "https://");
    while (address.ends_with('/')) address.pop_back();
    const std::optional<std::string> invited = TakeKey(address);
    XwUserAccount::friendsServer.clear();
    Transfer::RestrictTo("");
    if (IsOwnServer(address)) return true;
    if (!address.starts_with("https://")) {
        std::cerr
            << "Only a server that you have started on this machine can be used without encryption. For others, use "
               "an address that begins with https://"
            << std::endl;
        return false;
    }
    const std::string keys = "Key of ", setting = keys + address;
    // The command's key replaces the stored one, since the friend's server may have a new key or another address.
    std::string key = invited ? "" : Settings::GetText(setting);
    Transfer::RestrictTo(address, key);
    std::cerr << "Connecting to " << address << std::endl;
    Transfer::Handle meeting = AskForKey(address);
    if (meeting && meeting->HasOtherKey()) {
        std::cerr << "This isn't the same server as last time: its key has changed." << std::endl;
        if (!IsFriend()) return false;
        Transfer::RestrictTo(address, "");
        meeting = AskForKey(address);
    }
    if (!meeting) return false;
    const std::string shortened = meeting->HasFailed() ? "" : ShortenServerKey(meeting->Body());
    const bool hasKey = !shortened.empty();
    bool isOther = invited && !(hasKey && shortened == *invited);
    if (invited && !isOther) {  // any server can return the key of another one, but only its owner can use it
        Transfer::RestrictTo(address, meeting->Body());
        const Transfer::Handle proof = AskForKey(address);
        if (!proof) return false;
        isOther = proof->HasOtherKey();
    }
    if (isOther) {
        std::cerr
            << "The key at the end of the command isn't this server's. Ask your friend for the whole command that "
               "their game shows now."
            << std::endl;
        if (hasOtherKey) *hasOtherKey = true;
        return false;
    }
    // The key may also be known from another address.
    const bool isNew = !hasKey || !Settings::HasText(keys, meeting->Body());
    if (hasKey) Settings::SetText(setting, key = meeting->Body());
    if (hasKey) Transfer::RestrictTo(address, key);
    else Transfer::RestrictTo(address);  // its certificate must be signed by an authority
    XwUserAccount::friendsServer = " " + (hasKey ? key : address);
    XwUserAccount::ChooseDeviceName(isNew);
    return true;
}
