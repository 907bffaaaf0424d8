// Accounts on the server: registration, passwords, guests and new avatars.
#include "FriendsServer.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Transfer.h"
#include "login_server.h"

TEST("The avatar that all guests once shared can't be taken over from another machine") {
    Game game;
    TestServer server({.isOpen = true});
    server.CreateAvatar(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
    const auto enter = [&](const std::string& address, const std::string& device, const std::string& secret = "rye") {
        std::string account;
        const LoginWCS guest{.account = device, .password = secret, .rapid = true};
        HttpMgr::HttpRequest(
            address,
            [&](const Transfer& transfer) {
                std::string_view bytes = transfer.Body();
                Frames::Record reply;
                Frames::TakeRecord(bytes, reply, bytes.size());
                if (!reply.code) account = rec::Decode<LoginWSC>(reply.body).accountName;
            },
            Frames::PackRequest({std::string(Frames::NO_SESSION), LoginWSC::MESSAGE, rec::Encode(guest)}), false);
        game.Settle();
        return account;
    };
    std::string away = "localhost:" + std::to_string(server.GetPort());
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "barn"), "guest:barn");
    CHECK_EQ(enter(away, "barn", "oat") + enter(away, "barn", ""), "");
    CHECK_EQ(enter(away, "abc..."), "");  // everybody knows this name
    std::string here = server.Url("");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "mill"), "guest:abc...");

    // An account without a secret is identified by its name alone, which others on this machine may know.
    server.CreateAvatar(server.GetPlayer("guest:shed"), "小满", "VN2_Hero_Mai");
    CHECK_EQ(enter(here, "shed", "") + enter(here, "loft", ""), "guest:shedguest:loft");
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "shed", "") + enter(away, "loft"), "");
    CHECK_EQ(enter(away, "shed"), "");

    int guests = 0;  // the number of new accounts per machine is limited
    while (guests < 200 && !enter(away, "yard" + std::to_string(guests), "").empty()) ++guests;
    CHECK(guests > 50 && guests < 100, guests);
    CHECK_EQ(enter(away, "yard7", ""), "guest:yard7");
    CHECK_EQ(enter(away, "yard7"), "guest:yard7");  // from now on the account has this secret
    CHECK_EQ(enter(away, "yard7", ""), "");
    server.CreateAvatar(server.GetPlayer("guest:hut"), "小谷", "VN2_Hero_Du");  // from an older version
    CHECK_EQ(enter(away, "hut"), "guest:hut");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "yard", ""), "guest:yard");
}
