// What the login server is set to say; tests and the showcase change it.
//     server.Get<LoginData>().closedFunctions = {6};
#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scheduler.h"

// The account of a figure. Those on other servers of the list are called like mai@5.
inline std::string GetOwner(const std::string& figure) { return figure.substr(0, figure.find('@')); }

struct LoginData {
    std::map<std::string, std::string> passwords;    // by account, guests too; see Passwords.h
    std::map<std::string, int> readNews;             // by account: the number of the last ones
    std::map<std::string, int> lastServer;           // by account: where it played last
    std::map<std::string, std::string> lastMachine;  // by account: the one it was entered from
    std::string news =
        "欢迎来到铃野。\n\n听铃铺今天开门。新来的听铃人进门左转，老纪在打瞌睡，敲三下桌子他就醒。\n\n"
        "响麦地的麦子熟了，走路请靠边。";
    int newsNumber = 1;
    std::string invitation;  // how friends come in; for who plays on this machine
    // XwFunctionOpenDataMgr::FuncType. Closed are names by rarity alone, and keeping creatures from following.
    std::vector<int> closedFunctions{16, 17};
    bool wantsRealNames = false;
    std::string heir;  // the guest who goes on as the one that all devices once shared
    static constexpr const char* NAME = "accounts";
    template <class V>
    void Each(V& v) {
        v(passwords, readNews, gone, heir, lastServer, lastMachine);
    }
};
