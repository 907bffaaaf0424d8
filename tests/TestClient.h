// A minimal client for a server in the same process. It sends requests as one player and returns the records of
// the replies, whose bodies are still encoded.
//     TestClient neighbour(server, server.GetPlayer("neighbour"));
//     neighbour.LogIn();
//     neighbour.Ask(ApplyFriendCS{.friendId = id});
#pragma once
#include "AnyRequest.h"
#include "FindRow.h"
#include "Frames.h"
#include "TestServer.h"

struct TestClient {
    TestServer& server;
    Player& player;
    std::string session = std::string(Frames::NO_SESSION);
    std::string machine = "";  // the client's address; empty for this process

    std::vector<Frames::Record> LogIn();
    std::vector<Frames::Record> Ask(int id, std::string body = "");
    std::vector<Frames::Record> Ask(const AnyRequest& request) { return Ask(request.msgId, request.body); }
};

template <class T>
T Read(const std::vector<Frames::Record>& replies, int message) {
    return rec::Decode<T>(FindRow(replies, &Frames::Record::msgId, message)->body);
}
