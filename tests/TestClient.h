// A client without a game: it asks the server in this process for one player, and reads what that answers.
//     TestClient neighbour(server, server.GetPlayer("neighbour"));
//     neighbour.LogIn();
//     neighbour.Ask(ApplyFriendCS{.friendId = id});
#pragma once
#include "Frames.h"
#include "Server.h"

struct TestClient {
    Server& server;
    Player& player;
    std::string session = std::string(Frames::NO_SESSION);
    std::string machine = "";  // from which it asks; none: this program

    void LogIn();
    std::vector<Frames::Record> Ask(int id, std::string body = "");
    template <rec::Message T>
    std::vector<Frames::Record> Ask(const T& request) {
        return Ask(T::MESSAGE, rec::Encode(request));
    }
};
