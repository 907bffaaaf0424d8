// Accounts, and the settings of the login server. Tests and the showcase change the latter:
//     server.Edit<LoginData>().closedFunctions = {6};
//     server.Edit<LoginData>().servers[1].state = GameServer::FULL;
#pragma once
#include <map>
#include <string>
#include <vector>

#include "FeatureData.h"
#include "Scheduler.h"

// The account that an avatar belongs to. Avatars on other servers of the list are called like mai@5.
inline std::string GetOwner(const std::string& figure) { return figure.substr(0, figure.find('@')); }

// A row in the client's list of game servers. All of them are this one program. An account has a separate avatar on
// each, but all avatars live in the same valley: to every player, all others seem to be on the player's own server,
// which has the number 0.
struct GameServer {
    enum State {
        FORMER,  // listed as NORMAL, but only for accounts that have an avatar there
        NORMAL,
        MAINTAINING,
        BUSY,
        FULL,  // admits no new avatars
    };
    static constexpr int FIRST = 1;
    int id;
    const char* name;
    int section;
    State state = FORMER;
    bool recommend = false;
    const char* maintainText = "";
};

inline int GetServerId(const std::string& figure) {  // of the server that the avatar is on
    const size_t at = figure.find('@');
    return at == figure.npos ? GameServer::FIRST : std::atoi(figure.c_str() + at + 1);
}

struct LoginData {
    std::map<std::string, std::string> passwords;    // hashes by account, also of guests; see Passwords.h
    std::map<std::string, int> readNews;             // by account: number of the last news that were shown
    std::map<std::string, int> lastServer;           // by account: id of the server
    std::map<std::string, std::string> lastMachine;  // by account: address that it last logged in from
    std::vector<GameServer> servers{{GameServer::FIRST, "铃野", 1, GameServer::NORMAL, true},
                                    {2, "石桥渡", 1},
                                    {3, "雾杉林", 1},
                                    {4, "镜湖", 1},
                                    {5, "云磨镇", 2},
                                    {6, "响麦地", 2}};
    std::string news;  // shown once to each player who has an avatar. Increase newsNumber with each new text
    int newsNumber = 1;
    std::string invitation;  // commands by which friends join; shown only on this machine
    // Values of XwFunctionOpenDataMgr::FuncType. By default E_OFFICE_WEBSITE, since the game has no website,
    // E_FORCE_RENAME_CHARACTER and E_CLOSE_FOLLOWER.
    std::vector<int> closedFunctions{2, 16, 17};
    bool wantsRealNames = false;
    std::string sharedGuest;  // guest account that took over the one that all devices used to share
    SAVED("accounts", passwords, readNews, sharedGuest, lastServer, lastMachine)
};
