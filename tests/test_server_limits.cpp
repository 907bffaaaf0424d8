// No client can use up the server: its time, memory, saved game or log.
#include <arpa/inet.h>
#include <fcntl.h>
#include <unistd.h>

#include "Battles.h"
#include "Eventually.h"
#include "Guilds.h"
#include "Log.h"
#include "ProtocolId.h"
#include "RequestTest.h"
#include "TestClient.h"
#include "TestLog.h"
#include "XwInstanceType.h"
#include "XwProtocol.h"
#include "benches.h"
#include "catching_zone.h"
#include "chat.h"
#include "creature.h"
#include "creature_comments.h"
#include "creature_growth.h"
#include "friend_fights.h"
#include "game_session.h"
#include "guild.h"
#include "home_land_scene.h"
#include "login_server.h"
#include "long_stairs.h"
#include "named_creatures.h"
#include "named_items.h"
#include "payment_orders.h"
#include "team_party.h"
#include "wild_encounters.h"

namespace {

constexpr int CHAMPION = 110390015;

size_t CountSavedBytes(FeatureData& data) {
    size_t bytes = 0;
    for (const auto& [name, part] : data.Save()) bytes += part.size();
    return bytes;
}

// Collects what is printed to the log.
struct PrintedLog {
    std::FILE* const file = std::tmpfile();
    const int former = dup(STDERR_FILENO);
    PrintedLog() { dup2(fileno(file), STDERR_FILENO); }
    ~PrintedLog() {
        dup2(former, STDERR_FILENO);
        close(former);
        std::fclose(file);
    }
    std::string Read() const {
        std::string text(1 << 20, 0);
        text.resize(size_t(std::max<ssize_t>(0, pread(fileno(file), text.data(), text.size(), 0))));
        return text;
    }
};

// Sends a request from another address of this machine, and waits until it has been handled.
void Call(const TestServer& server, const char* machine, const std::string& path, const Frames::Request& request) {
    const sockaddr_in own{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {inet_addr(machine)}, .sin_zero = {}},
        address{.sin_family = AF_INET,
                .sin_port = htons(uint16_t(server.GetPort())),
                .sin_addr = {htonl(INADDR_LOOPBACK)},
                .sin_zero = {}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    CHECK(bind(line, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0);
    CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
    const std::string body = Frames::PackRequest(request),
                      head =
                          "POST " + path + " HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
    CHECK(send(line, (head + body).data(), head.size() + body.size(), MSG_NOSIGNAL) > 0);
    char letter;
    CHECK(recv(line, &letter, 1, 0) == 1);
    close(line);
}

struct Comments {  // as they are saved
    std::map<SpeciesId, GetCardCommentInfosSC> species;
    SAVED("comments", species)
};

}  // namespace

TEST("Repeated requests with ever new values don't fill the save file") {
    TestLog log;  // orders are logged
    RequestTest asker;
    TestServer& server = asker.game.server;
    int number = 1000;
    const std::function<void()> sends[] = {
        [&] { asker.Ask(RegisterDeviceWCS{.sys = std::to_string(++number)}); },
        [&] { asker.Ask(LoginWCS{.account = std::to_string(++number), .rapid = true}); },
        [&] {
            asker.Ask(UpdateFormationCS{.formations = {{++number, ""}}});
        },
        [&] { asker.Ask(CommentCardCS{.cardId = Named::LEAFWRAP, .describe = std::to_string(++number)}); },
        [&] {  // votes for comments that the next ones replace
            asker.Ask(CommentCardCS{.cardId = Named::LEAFWRAP, .describe = "好"});
            const int64_t comment = asker.Get<GetCardCommentInfosSC>().infos.at(0).id;
            for (const EComOpType vote : {EComOpType::LIKES, EComOpType::REPORT})
                asker.Ask(CardCommentOperationCS{.cardId = Named::LEAFWRAP, .id = comment, .opType = vote});
        },
        [&] { asker.Ask(CreateOrderCS{.goodsId = ++number}); },
        [&] { asker.Ask(SetBlacklistCS{.playerId = PlayerId(++number), .enable = 1}); },
        [&] { asker.Ask(HomelandEnterSceneCS{.checkPointId = ++number}); },
        [&] {
            BeginBattle(server.player, {.kind = XwInstanceType::E_SAFARI_TYPE, .opponent = 1});
            asker.Ask(EndHuntingBattleCS{.myPetState = {{.id = CreatureId(++number)}}});
        },
        [&] {
            BeginBattle(server.player, {.kind = XwInstanceType::E_CHAMPION, .opponent = CHAMPION});
            asker.Ask(EndChampionBattleCS{.enemyPetState = {{.id = CreatureId(++number)}}});
        }};
    for (const auto& send : sends) {
        const auto sendSome = [&] {
            for (int i = 0; i < 20; ++i) send();
            return CountSavedBytes(server.player) + CountSavedBytes(server);
        };
        const size_t before = sendSome();
        CHECK(sendSome() < before + 100, &send - sends);
    }
    CHECK_EQ(log.Errors(), 0);  // maps that can't exist are neither searched nor cached
}

TEST("Players can't fill the saved game with comments, and a new one replaces the oldest with the fewest hearts") {
    constexpr size_t MANY = 100, LIMIT = 50;
    TestServer server;
    GetCardCommentInfosSC old;  // newest first; saved before there was a limit
    for (size_t id = 1; id <= MANY; ++id) old.infos.push_back({.id = int64_t(id), .likes = id == MANY});
    FeatureData::Parts parts = server.FeatureData::Save();
    parts[Comments::NAME] = Serialize(Comments{{{Named::LEAFWRAP, old}}});
    server.FeatureData::Load(parts);
    const auto write = [&](TestClient& client, SpeciesId species) {
        const auto replies = client.Ask(CommentCardCS{.cardId = species, .describe = "好"});
        return Read<GetCardCommentInfosSC>(replies, GetCardCommentInfosSC::MESSAGE).infos;
    };
    TestClient client{server, server.player};
    client.LogIn();
    for (const size_t gone : {MANY - 1, MANY - 2}) {
        const auto comments = write(client, Named::LEAFWRAP);
        CHECK(comments.size() == MANY && comments[0].isSelf, comments.size());
        CHECK(!FindRow(comments, &CommentInfo::id, int64_t(gone)) && comments.back().id == int64_t(MANY), gone);
    }
    size_t most = 0;
    for (int i = 0; i < 30; ++i) {
        TestClient guest{server, server.GetPlayer(std::to_string(i))};
        server.CreateAvatar(guest.player, "客" + std::to_string(i), "VN2_Hero_Du");
        guest.LogIn();
        for (int own = 0; own < 3; ++own) most = std::max(most, write(guest, Named::BURRBALL).size());
    }
    CHECK_EQ(most, LIMIT);
}

TEST("Long lists, long texts and unknown fields in requests don't fill the saved game or the replies") {
    constexpr int BENCH = 1, LONG = 1500, TOO_LONG = 10'000;
    TestLog log;  // lists that are too long are logged
    FightRequestTest asker;
    Player& player = asker.player;
    player.info.level = 60;  // creatures grow until their player's level
    asker.Ask(HeartBeatCS{});
    const CreatureId creature = player.cards[0].id;
    const auto isTaken = [&](const AnyRequest& request) {
        const size_t before = CountSavedBytes(player);
        asker.Ask(request);
        size_t replied = 0;
        for (const RspMsgCntx& reply : asker.replies) replied += reply.cmd.size();
        CHECK(replied < 20'000 && CountSavedBytes(player) < before + 5000, request.msgId, replied);
        return asker.Refusal().empty();
    };
    const std::string unknown = "\xC2\x3E\x90\x4E" + std::string(10'000, 'x');
    FriendFightShieldCS shield{.shield = true};
    shield.unknownFields = unknown;
    CHECK(isTaken(shield));
    BeginBattle(player, {.kind = XwInstanceType::E_SAFARI_TYPE, .opponent = 1});
    Skill move{.skillId = 1};
    move.unknownFields = unknown;
    CHECK(isTaken(EndHuntingBattleCS{.myPetState = {{.id = creature, .skills = {move}}}}));

    player.Get<GroupsInfoSC>().groups = {{.groupId = BENCH, .info = "0,0,0"}};
    CHECK(isTaken(UpdateGroupCS{.groupId = BENCH, .info = "0" + std::string(10'000, 'x') + ",0,0"}));

    player.AddItem({.itemId = Named::GRASS_BELL, .itemCount = 1});
    BeginWildBattle(player, {.enemies = {{.petId = Named::LEAFWRAP, .level = 5}}});
    CatchPetCS bell{.itemId = Named::GRASS_BELL, .petId = Named::LEAFWRAP, .hp = 1};
    bell.buff.assign(LONG, {.buffId = 3001});
    CHECK(isTaken(bell));
    CHECK_EQ(player.cards[1].buff.size(), 1U);

    player.AddItem({.itemId = Named::MEAT_BUN, .itemCount = 1});
    CardUpgradeCS meals{.datalist = {{.cardId = creature, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 1}}}}};
    meals.datalist.resize(LONG, {.cardId = creature});
    CHECK(isTaken(meals));
    CHECK(isTaken(CardLockCS{.cardId = rec::List<CreatureId>(LONG, creature)}));
    CHECK(player.cards[0].locked);
    CHECK_EQ(log.Errors(), 0);
    CHECK(!isTaken(CardLockCS{.cardId = rec::List<CreatureId>(TOO_LONG, creature)}));
}

TEST("Refusing requests of players who don't exist leaves nothing in the saved data") {
    constexpr int MANY = 1000;
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    const size_t size = CountSavedBytes(server.player);
    for (int id = 1; id <= MANY; ++id) {
        client.Ask(RefuseApplyCS{.id = PlayerId(id)});
        client.Ask(RefuseInviteCS{.teamId = MANY + id});
    }
    CHECK(CountSavedBytes(server.player) < size + MANY);
}

TEST("A client that floods the server delays others by about one request") {
    TestServer server;
    TestClient loud{server, server.player}, other{server, server.GetPlayer("other")};
    loud.machine = "192.0.2.1";
    other.machine = "192.0.2.2";
    loud.LogIn();
    other.LogIn();
    std::atomic<bool> ends = false;
    std::atomic<int> heard = 0;
    std::vector<std::thread> crowd;
    for (int i = 0; i < 60; ++i)
        crowd.emplace_back([&] {
            for (; !ends; ++heard) loud.Ask(GetPlayerDataCS{});
        });
    std::vector<int> before;  // requests of the flood that were handled before each of the other player's
    for (int i = 0; i < 21; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        const int from = heard;
        other.Ask(HeartBeatCS{});
        before.push_back(heard - from);
    }
    ends = true;
    for (std::thread& one : crowd) one.join();
    std::ranges::sort(before);
    CHECK(before[before.size() / 2] < 5, before[before.size() / 2]);
}

TEST("Requests that send messages to other players are slowed down") {
    using Time = std::chrono::steady_clock;
    TestServer server;
    Guild& guild = GetGuilds(server).front();
    TestClient loud{server, server.player}, other{server, server.GetPlayer("other")};
    loud.machine = "192.0.2.1";
    server.CreateAvatar(other.player, "成员", "VN2_Hero_Du");
    loud.LogIn();
    other.LogIn();
    JoinGuild(server, guild, server.player.info.id, Guild::PRESIDENT);
    JoinGuild(server, guild, other.player.info.id);
    const auto start = Time::now();
    for (int i = 0; i < 50; ++i) loud.Ask(SetAllianceNoticeCS{.notice = "六点"});
    CHECK(Time::now() - start > std::chrono::milliseconds(200));
}

TEST("A machine that reads none of its replies can't fill the server's memory") {
    constexpr int SMALL = 4096, LARGE = 10 << 20;  // the system buffers up to 4 MB of a reply
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const std::string body =
        Frames::PackRequest({std::string(Frames::NO_SESSION), HeartBeatCS::MESSAGE, rec::Encode(HeartBeatCS{})});
    const std::string request = "POST / HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    std::vector<int> lines;
    const auto isAnswered = [&] {  // reads only the first letter
        server.NextReply(ErrSC{.msg = std::string(LARGE, 'x')}, HeartBeatCS::MESSAGE);
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        setsockopt(line, SOL_SOCKET, SO_RCVBUF, &SMALL, sizeof SMALL);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
        char letter;
        return recv(line, &letter, 1, 0) == 1;
    };
    // On a busy machine, the server may give up sending the first reply before the second request arrives.
    CHECK(Eventually([&] { return isAnswered() && !isAnswered(); }));
    for (const int line : lines) close(line);
}

TEST("One machine can't fill the server's memory with replies that many accounts never confirm") {
    constexpr int MANY = 60, RICH = 5;
    constexpr size_t LARGEST_LOGIN = 670'000;  // bytes, with 500 creatures, all items and 600 unread lines of chat
    TestServer server;
    std::vector<TestClient> clients;
    const auto hasEnded = [](TestClient& client) {
        const auto replies = client.Ask(HeartBeatCS{});
        return FindRow(replies, &Frames::Record::msgId, int(ProtocolId::E_SESSION_EXPIRED_101)) != nullptr;
    };
    const auto join = [&](const char* machine, const Strings& paths, size_t size) {
        const std::string name = std::to_string(clients.size());
        TestClient& client = clients.emplace_back(server, server.GetPlayer(name));
        server.CreateAvatar(client.player, "小满" + name, "VN2_Hero_Mai");
        client.LogIn();
        for (const std::string& path : paths) {
            client.player.Push(1, ErrSC{.msg = std::string(size, 'x')});
            Call(server, machine, path, {client.session, HeartBeatCS::MESSAGE, ""});
        }
    };
    // A later number would confirm the reply.
    for (int i = 0; i <= MANY; ++i) join(i ? "127.0.0.2" : "127.0.0.3", {"/?n=9", "/?n=8"}, 1'000'000);
    for (int i = 0; i < RICH; ++i) join("127.0.0.2", {"/?n=9"}, LARGEST_LOGIN);
    CHECK_EQ(std::ranges::count_if(std::span(clients).last(RICH), hasEnded), 0);
    const auto ended = std::ranges::count_if(std::span(clients).first(MANY + 1), hasEnded);
    CHECK(ended > MANY / 4 && ended < MANY * 3 / 4 && !hasEnded(clients[0]), ended);
}

TEST("One machine can't occupy all threads of the server with requests that wait") {
    constexpr int MANY = 300;
    TestServer server;
    const std::string request =
        Frames::PackRequest({std::string(Frames::NO_SESSION), HeartBeatCS::MESSAGE, rec::Encode(HeartBeatCS{})});
    std::atomic<int> refused = 0;
    std::vector<std::thread> crowd;
    server.WithLock([&] {
        for (int i = 0; i < MANY; ++i)
            crowd.emplace_back([&] { refused += server.HandleRequest(request, "192.0.2.1").empty(); });
        CHECK(Eventually([&] { return refused >= MANY / 2; }));
    });
    for (std::thread& one : crowd) one.join();
    CHECK(refused < MANY * 3 / 4, int(refused));
}

TEST("A guest can't flood the server's log, but its first lines and those of other players are printed") {
    constexpr int UNKNOWN = 7'000'000, MANY = 300;
    TestServer server;
    const PrintedLog log;
    const auto ask = [&](const char* machine, int msgId) {
        Call(server, machine, "/", {std::string(Frames::NO_SESSION), msgId, ""});
    };
    for (int i = 0; i < MANY; ++i) ask("127.0.0.2", UNKNOWN + i);
    for (int i = 0; i < MANY; ++i) ask("127.0.0.1", UNKNOWN + MANY + i);  // the host's own player
    ask("127.0.0.3", UNKNOWN - 1);
    const std::string text = log.Read();
    const auto isPrinted = [&](int msgId) { return text.find(std::to_string(msgId)) != text.npos; };
    int printed = 0;
    for (int i = 0; i < MANY; ++i) {
        printed += isPrinted(UNKNOWN + i);
        CHECK(isPrinted(UNKNOWN + MANY + i), i);
    }
    CHECK(isPrinted(UNKNOWN) && isPrinted(UNKNOWN - 1) && printed < MANY / 2, printed);
}

TEST("A terminal that takes no more text doesn't stop the server, and shows the lines later") {
    constexpr int MANY = 3000;
    const int terminal = posix_openpt(O_RDWR | O_NOCTTY | O_NONBLOCK);  // takes some KB unless it is read
    CHECK(grantpt(terminal) == 0 && unlockpt(terminal) == 0);
    const int output = open(ptsname(terminal), O_RDWR | O_NOCTTY), former = dup(STDERR_FILENO);
    dup2(output, STDERR_FILENO);
    std::atomic<int> logged = 0;
    std::thread server([&] {
        for (; logged < MANY; ++logged) Log::Info("line " + std::to_string(logged));
    });
    const bool goesOn = Eventually([&] { return logged == MANY; });
    std::string shown(1 << 20, 0);
    size_t length = 0;
    const bool isShown = Eventually([&] {
        if (goesOn) Log::Flush();
        for (ssize_t more; (more = read(terminal, shown.data() + length, shown.size() - length)) > 0;)
            length += size_t(more);
        return shown.find("line " + std::to_string(MANY - 1)) != shown.npos;
    });
    server.join();
    dup2(former, STDERR_FILENO);
    for (const int handle : {terminal, output, former}) close(handle);
    CHECK(goesOn);
    CHECK(isShown);
}
