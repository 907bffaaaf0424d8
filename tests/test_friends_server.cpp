// A friend's server on another machine: how players connect to it, and how they know that it is the friend's.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "Eventually.h"
#include "FriendsServer.h"
#include "HttpMgr.h"
#include "HttpServer.h"
#include "Port.h"
#include "Pvp.h"
#include "ServerKey.h"
#include "Settings.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Tls.h"
#include "Transfer.h"
#include "TwoPlayers.h"
#include "XwRealPvpWindow.h"
#include "XwUserAccount.h"
#include "friend_fight_rings.h"
#include "home_land_scene.h"
#include "login_server.h"

TEST("A friend's server may be typed without https://, but is trusted only with its known key") {
    Game game;  // its settings store the server's key
    TestServer server({.isOpen = true});
    const std::string host = "localhost:" + std::to_string(server.GetPort());
    std::string typed = host + "/", local = game.server.Url(""), open = "http://192.0.2.2:9501",
                hidden = "http://127.0.0.1:9501@192.0.2.2:9501";
    CHECK(ConnectToFriend(typed));
    CHECK_EQ(typed, "https://" + host);
    const auto isRefused = [](const std::string& address) {
        const auto meeting = Transfer::Get(address + "/key");
        return Eventually([&] { return meeting->IsFinished(); }) && !meeting->Status();
    };
    CHECK(!isRefused(typed) && isRefused(local));  // a friend's server can't redirect its guests to another one
    HttpMgr::HttpCmdRequest(typed, VersionWCS{}, false);
    CHECK(Eventually([&] { return server.Count(VersionWCS::MESSAGE) == 1; }));
    Transfer::RestrictTo(typed);  // without a key, a certificate authority has to confirm the server
    CHECK(isRefused(typed) && isRefused(local));
    CHECK(ConnectToFriend(local));
    CHECK(!ConnectToFriend(open) && !ConnectToFriend(hidden));
    Transfer::RestrictTo(typed, "sha256//" + std::string(43, 'A') + "=");  // the key of another server
    CHECK(isRefused(typed));
}

TEST("Without encryption, only a server that the player has started on this machine is trusted") {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t length = sizeof place;
    CHECK(bind(listener, reinterpret_cast<const sockaddr*>(&place), length) == 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &length);
    const auto isTrusted = [&] {
        std::string address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        return ConnectToFriend(address);
    };
    CHECK(!isTrusted());  // another account could still take the port
    CHECK(listen(listener, 1) == 0);
    CHECK(isTrusted());
    if (getuid() == 0) {  // only root can change the owner of a socket
        CHECK(fchown(listener, 1, gid_t(-1)) == 0);
        CHECK(!isTrusted());
    }
    close(listener);
}

TEST("Another server at a friend's address isn't used unless the player agrees") {
    Game game;
    const Port port(0, true);  // stays reserved until the second server uses it
    const Server::Options options{.port = port.GetNumber(), .isOpen = true};
    auto server = std::make_unique<TestServer>(options);
    std::string address = "localhost:" + std::to_string(options.port);
    CHECK(ConnectToFriend(address));
    server.reset();
    server = std::make_unique<TestServer>(options);
    CHECK(std::freopen("/dev/null", "r", stdin));  // nobody answers the question
    CHECK(!ConnectToFriend(address));
    CHECK_EQ(XwUserAccount::friendsServer, "");
    std::string invitation = address + "/key/" + ShortenServerKey(server->GetKey());
    CHECK(ConnectToFriend(invitation));  // the friend has sent the command again, so there is nothing to ask
    CHECK(ConnectToFriend(address));
}

TEST("A friend's server is used only if it has the key from the friend's command, and gets no data before") {
    Game game;
    TestServer server({.isOpen = true});
    const std::string own = ShortenServerKey(server.GetKey()), address = "https://localhost:";
    // Another server that claims to be the friend's.
    const Port port(0, true);
    const Tls otherKey("");
    std::atomic<int> requests = 0;
    const HttpServer impostor(port.GetNumber(), &otherKey, [&](const HttpServer::Request& request) {
        requests += request.path != "/key";
        return HttpServer::Response{.body = server.GetKey()};
    });
    std::string upper = own, changed = own;
    for (char& c : upper) c = char(std::toupper(c));
    changed.back() = changed.back() == 'a' ? 'b' : 'a';
    const struct {
        const char* name;
        std::string end;
        bool isAccepted;
    } ends[] = {
        {"whole", "/key/" + own, true},
        {"in upper case", "/KEY/" + upper, true},
        {"before a full stop", "/key/" + own + ".", true},
        {"before a Chinese full stop and quotation mark", "/key/" + own + "。”", true},
        {"as a link to a folder", "/key/" + own + "/", true},
        {"with an invisible space", "/key/" + own.substr(0, 9) + "\u200B" + own.substr(9), true},
        {"cut off", "/key/" + own.substr(0, own.size() - 1), false},
        {"cut off before the key", "/key/", false},
        {"cut off earlier", "/ke", false},
        {"cut off before the last slash", "/key", false},
        {"with another last character", "/key/" + changed, false},
        {"with more characters", "/key/" + own + "a", false},
        {"of another server", "/key/" + ShortenServerKey(otherKey.GetKey()), false},
    };
    for (const bool isKnown : {false, true}) {  // whether the client has stored the server's key
        for (const auto& end : ends) {
            if (!isKnown) Settings::DeleteAll();
            const std::string place = address + std::to_string(server.GetPort());
            std::string typed = place + end.end, elsewhere = address + std::to_string(port.GetNumber()) + end.end;
            bool hasOtherKey = false;
            CHECK_EQ(ConnectToFriend(typed, &hasOtherKey), end.isAccepted, end.name);
            CHECK_EQ(hasOtherKey, !end.isAccepted, end.name);
            CHECK_EQ(typed, place, end.name);
            CHECK(!ConnectToFriend(elsewhere), end.name);
            CHECK_EQ(XwUserAccount::friendsServer, "", end.name);
        }
        std::string typed = address + std::to_string(server.GetPort());
        CHECK(ConnectToFriend(typed));
    }
    CHECK_EQ(requests.load(), 0);
}

TEST("The server keeps the key that friends trust, and doesn't write it through a symbolic link") {
    TestFolder folder;
    TestLog log;
    Files::Write("/diary", "mine");
    const std::string root = Files::GetWritableRoot(), key = Tls(root + "/kept.key").GetKey();
    CHECK_EQ(Tls(root + "/kept.key").GetKey(), key);
    std::filesystem::create_symlink(root + "/diary", root + "/players.key");
    TestServer({.file = root + "/players", .isOpen = true});
    CHECK(Files::Read("/diary") == "mine");
}

TEST("A lost connection to a friend's server isn't reported as a wrong key") {
    Game game;
    const Tls tls("");
    using Replies = std::vector<HttpServer::Response>;
    const HttpServer::Response whole{.body = tls.GetKey()}, none{.isRaw = true},
        half{.body = "HTTP/1.1 200 OK\r\nContent-Length: 52\r\n\r\nsha256//", .isRaw = true};
    for (const Replies& replies : {Replies{half}, Replies{whole, none}}) {
        std::atomic<size_t> requests = 0;
        const Port port(0, true);
        const HttpServer server(port.GetNumber(), &tls,
                                [&](const HttpServer::Request&) { return replies.at(requests++); });
        std::string typed =
            "https://localhost:" + std::to_string(port.GetNumber()) + "/key/" + ShortenServerKey(tls.GetKey());
        bool hasOtherKey = false;
        CHECK(!ConnectToFriend(typed, &hasOtherKey));
        CHECK(!hasOtherKey);
        CHECK_EQ(requests.load(), replies.size());
    }
}

TEST("A friend on another machine gets only URLs with the address that they used, and can fight") {
    SecondClient other;
    TestServer server({.isOpen = true});
    const std::string address = "https://localhost:" + std::to_string(server.GetPort());
    Player& her = other.Join(server, "石榴", address);
    CHECK_EQ(other.Do([](Driver&, const std::string&) {
        return HttpMgr::m_pvpRingServerInfo.url + " " + HttpMgr::m_homaLandServerInfo.url;
    }),
             address + "/ring " + address + "/home");
    other.Do([](Driver& hers) {
        Play(hers, 3);
        XwRealPvpWindow::Create();
        hers.Settle();
        hers.TapText("PVP_SEARCH");
    });
    CHECK_EQ(other.Do(&FightToTheEnd), "fought");
    CHECK_EQ(GetSeason(her, REAL).fights, 1);
}
