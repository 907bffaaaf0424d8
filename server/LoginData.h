// Accounts, and the settings of the login server. Tests and the showcase change the latter:
//     server.Get<LoginData>().closedFunctions = {6};
#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scheduler.h"

// The account that an avatar belongs to. Avatars on other servers of the list are called like mai@5.
inline std::string GetOwner(const std::string& figure) { return figure.substr(0, figure.find('@')); }

struct LoginData {
    std::map<std::string, std::string> passwords;    // hashes by account, also of guests; see Passwords.h
    std::map<std::string, int> readNews;             // by account: number of the last news that were shown
    std::map<std::string, int> lastServer;           // by account: id of the server
    std::map<std::string, std::string> lastMachine;  // by account: address that it last logged in from
    std::string news =
        "欢迎来到铃野。\n\n听铃铺今天开门。新来的听铃人进门左转，老纪在打瞌睡，敲三下桌子他就醒。\n\n"
        "响麦地的麦子熟了，走路请靠边。";
    int newsNumber = 1;
    std::string invitation;  // commands by which friends join; shown only on this machine
    // Values of XwFunctionOpenDataMgr::FuncType. By default E_FORCE_RENAME_CHARACTER and E_CLOSE_FOLLOWER.
    std::vector<int> closedFunctions{16, 17};
    bool wantsRealNames = false;
    std::string sharedGuest;  // guest account that took over the one that all devices used to share
    static constexpr const char* NAME = "accounts";
    template <class V>
    void Each(V& v) {
        v(passwords, readNews, gone, sharedGuest, lastServer, lastMachine);
    }
};
