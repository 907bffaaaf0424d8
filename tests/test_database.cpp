// What the server saves: all that a request has changed, or nothing if it fails. Saved games survive crashes, damaged
// files and full disks.
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "Clock.h"
#include "Creatures.h"
#include "FakeClock.h"
#include "ProtocolId.h"
#include "RequestTest.h"
#include "Router.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "backpack.h"
#include "creature.h"
#include "friends.h"
#include "game_session.h"
#include "named_creatures.h"

namespace {

struct SampleData {
    int level = 1;
    std::map<std::string, std::vector<ItemMsg>> flour;
    float speed = 0;
    SAVED("mill", level, flour, speed)
};
struct LaterSampleData {  // the same in a later version
    int visitors = 5;
    float speed = 0;
    int stage = 1;
    SAVED("mill", visitors, speed, stage)
    FORMER_NAMES({"level", "stage"})
};

template <int ID>
struct SampleRequest : HeartBeatCS {
    static constexpr int MESSAGE = ID;
};
using Throws = SampleRequest<9900001>;
using Refuses = SampleRequest<9900002>;
using CommitsThenRefuses = SampleRequest<9900003>;
using SavesMegabyte = SampleRequest<9900004>;

void ChangeEverything(Session& session) {
    session.Give({{.itemId = 5, .itemCount = 2}});
    session.player.Get<SampleData>().level = 9;
    session.player.cards.push_back({.id = 1});
    session.server.GetPlayer("other").Push(UpdataItemMsgSC::MESSAGE);
    session.server.GetPlayer("nobody yet").info.id = 1;
    SendTasks(session);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(halfway) {
    router.On<Throws>([](Session& session) {
        ChangeEverything(session);
        throw std::runtime_error("in the middle");
    });
    router.On<Refuses>([](Session& session) {
        ChangeEverything(session);
        session.Error("no");
    });
    router.On<CommitsThenRefuses>([](Session& session) {
        session.player.model = "kept";
        session.Commit();
        ChangeEverything(session);
        session.Error("no");
    });
    router.On<SavesMegabyte>([](Session& session) {
        SampleData& mill = session.player.Get<SampleData>();
        mill.flour = {{std::string(1 << 20, char('a' + ++mill.level % 26)), {}}};
    });
}

TEST("A handler that throws or refuses changes no player, and only its error is sent") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& player = server.player;
    player.Get<SampleData>().level = 4;
    server.GetPlayer("other").info.id = 2;
    const int owned = player.CountItem(5);
    const size_t accounts = server.GetPlayers().size();
    TestLog log;
    for (const AnyRequest& request : {AnyRequest(Throws()), AnyRequest(Refuses()), AnyRequest(CommitsThenRefuses())}) {
        asker.Ask(request);
        CHECK(!asker.Refusal().empty() && asker.replies.size() == 1, request.msgId);
        CHECK(player.CountItem(5) == owned && player.Get<SampleData>().level == 4 && player.cards.empty(),
              request.msgId);
        CHECK(server.GetPlayer("other").outbox.empty() && server.GetPlayers().size() == accounts, request.msgId);
        CHECK_EQ(player.model == "kept", request.msgId == CommitsThenRefuses::MESSAGE);
    }
    player.Push(ProtocolId::E_UPDATE_TASKLIST_8003);  // the handler's list replaces it, but is rolled back
    asker.Ask(Refuses());
    CHECK_EQ(asker.replies.size(), 2U);
}

TEST("Saved data is read again, even if nothing has used it since the last start") {
    const std::string file = std::filesystem::temp_directory_path() / ("bellwild_" + std::to_string(getpid()));
    for (int run = 0; run < 3; ++run) {
        TestServer server({.file = file});
        if (run == 1) continue;
        SampleData& mill = server.player.Get<SampleData>();
        auto& shared = server.Get<GetBackpackSC>();
        if (run == 2) {
            CHECK(mill.level == 7 && mill.flour["rye"].at(1).itemCount == 3 && mill.speed == 1.5f);
            CHECK(shared.itemCount == 9 && server.player.mails.at(0).title == "信" && server.NewId() > 100003);
            CHECK(server.GetPlayer("other").Get<SampleData>().level == 4);
        }
        mill = {.level = 7, .flour = {{"rye", {{}, {.itemCount = 3}}}}, .speed = 1.5f};
        shared.itemCount = 9;
        server.player.mails = {{.title = "信"}};
        server.GetPlayer("other").info.id = 2;
        server.GetPlayer("other").Get<SampleData>().level = 4;
        server.NewId();
        server.NewId();
        server.NewId();
    }
    std::filesystem::remove(file);
}

TEST("Members of saved data can be added, removed, reordered and renamed") {
    FeatureData parts;
    parts.Get<SampleData>() = {.level = 7, .flour = {{"黑\n\"\\\x01麦", {{.itemCount = 3}}}}, .speed = 1.5f};
    const FeatureData::Parts saved = parts.Save();
    FeatureData later;
    later.Load(saved);
    const LaterSampleData& mill = later.Get<LaterSampleData>();
    CHECK(mill.visitors == 5 && mill.speed == 1.5f && mill.stage == 7);
    parts.Load(saved);
    CHECK_EQ(parts.Get<SampleData>().flour.at("黑\n\"\\\x01麦").at(0).itemCount, 3);
    parts.Get<SampleData>() = {.level = 8, .flour = {{"\xff", {}}}, .speed = INFINITY};  // JSON has neither
    later.Load(parts.Save());
    CHECK_EQ(later.Get<SampleData>().level, 8);
}

TEST("Saved data that can't be read is logged, and stays in the database") {
    TestLog log;
    FeatureData parts;
    parts.Load({{SampleData::NAME, "{\"level\":"}});
    parts.Get<SampleData>().level = 7;
    const FeatureData::Parts saved = parts.Save();
    CHECK_EQ(std::ranges::count(saved, std::string("{\"level\":"), &FeatureData::Parts::value_type::second), 1);
    CHECK_EQ(log.Errors(), 1);
}

TEST("What players were told survives a killed server, and only other programs can open the saved game meanwhile") {
    TestFolder folder;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    int told[2];
    CHECK(pipe(told) == 0);
    const pid_t first = fork();
    if (first == 0) {
        TestServer server({.file = file});
        Player& friendly = server.GetPlayer("friend");
        server.CreateAvatar(friendly, "石榴", "VN2_Hero_Du");
        TestClient client{server, server.player}, other{server, friendly};
        client.LogIn();
        other.LogIn();
        client.Ask(ApplyFriendCS{.friendId = friendly.info.id});
        other.Ask(ApplyFriendCS{.friendId = server.player.info.id});  // makes them friends
        (void)!write(told[1], "", 1);
        pause();
    }
    char sign = 0;
    CHECK(read(told[0], &sign, 1) == 1);
    CHECK_THROWS(TestServer({.file = file}));
    sqlite3* reader = nullptr;
    CHECK(sqlite3_open_v2(file.c_str(), &reader, SQLITE_OPEN_READONLY, nullptr) == SQLITE_OK);
    std::string names;
    const auto take = [](void* all, int, char** values, char**) {
        *static_cast<std::string*>(all) += values[0];
        return 0;
    };
    sqlite3_exec(reader, "SELECT name FROM players", take, &names, nullptr);
    CHECK_EQ(names, "石榴阿麦");
    sqlite3_close(reader);
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);
    TestServer server({.file = file, .lockTimeout = 5});
    for (Player* player : server.GetPlayers()) CHECK_EQ(player->Get<GetFriendListSC>().friendList.size(), 1u);
    CHECK_EQ(server.GetPlayers().size(), 2u);
}

TEST("A request writes only what it has changed, also for a player with many creatures") {
    TestFolder folder;
    Files::MakeFolder("/");
    TestServer server({.file = Files::GetWritableRoot() + "/players"});
    for (int i = 0; i < 300; ++i) server.player.cards.push_back(MakeCreature(server, Named::LEAFWRAP, 20));
    TestClient client{server, server.player};
    client.LogIn();
    constexpr const char* names[] = {"阿一", "阿二"};
    size_t turn = 0;
    const auto count = [&] {  // bytes written by a request
        const auto getSize = [] { return Files::Read("/players-wal")->size(); };
        const size_t before = getSize();
        client.Ask(
            CardChangeNameCS{.cardId = std::as_const(server.player).cards[150].id, .newName = names[turn++ % 2]});
        return getSize() - before;
    };
    count();
    CHECK(count() < 40'000, count());
}

TEST("Requests that save much are slowed down, so that no machine fills the disk") {
    constexpr int TIMES = 8;
    using Time = std::chrono::steady_clock;
    TestFolder folder;
    Files::MakeFolder("/");
    TestServer server({.file = Files::GetWritableRoot() + "/players"});
    TestClient loud{server, server.player};
    loud.machine = "192.0.2.1";
    loud.LogIn();
    const auto start = Time::now();
    for (int i = 0; i < TIMES; ++i) loud.Ask(SavesMegabyte{});
    CHECK(Time::now() - start > TIMES * std::chrono::milliseconds(50));
}

// The end of the path of a backup that is made now.
static std::string NameBackup(const std::string& kind) {
    return ".backups/" + kind + Clock::Now().ToString("-yyyy-MM-dd_HH-mm.") + "save";
}

TEST("Saved players survive damaged files and a full disk") {
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    const FakeClock evening(DateTime(2026, 12, 30, 20));
    const std::string hourly = ".backups/hourly.save", start = NameBackup("start"), damaged = NameBackup("damaged");
    const auto write = [](const std::string& path, const std::string& bytes) { std::ofstream(path) << bytes; };
    const auto levelAfter = [&](int next) {  // starts a server; returns the saved level, and saves `next`
        TestServer server({.file = file});
        server.GetPlayer("mai").info.id = 2;
        return std::exchange(server.GetPlayer("mai").info.level, next);
    };
    CHECK_EQ(levelAfter(1), 0);
    CHECK_EQ(levelAfter(2), 1);
    CHECK(std::filesystem::status(file).permissions() == std::filesystem::perms(0600));
    const std::string good = *Files::Read("/players"), before = *Files::Read("/players" + hourly);

    constexpr size_t PAGE = 4096;
    std::string overwritten = good;
    overwritten.replace(PAGE, PAGE, PAGE, 'x');
    const std::string damages[] = {"", "12:half", good.substr(0, good.size() / 2), std::string(good.size(), 0),
                                   overwritten};
    for (const std::string& bad : damages) {
        const auto damage = [&] {
            for (const std::string& copy : {std::string(), hourly, start}) {
                std::filesystem::remove(file + copy);  // two of them may be links to the same file
                write(file + copy, bad);
            }
        };
        for (const std::string& whole : {hourly, start}) {
            const std::string which = whole + ' ' + std::to_string(bad.size());
            damage();
            write(file + whole, before);
            log.Take();
            CHECK_EQ(levelAfter(2), 1, which);
            CHECK_EQ(log.Take().size(), 1u, which);
            CHECK(Files::Read("/players" + damaged) == bad, which);
        }
        damage();
        CHECK_THROWS(levelAfter(0));
        CHECK(Files::Read("/players") == bad, bad.size());
    }
    std::filesystem::create_symlink("/missing/players", file + " elsewhere");
    CHECK_THROWS(TestServer({.file = file + " elsewhere"}));

    write(file, good);
    rlimit usual, room;
    getrlimit(RLIMIT_FSIZE, &usual);
    room = usual;
    room.rlim_cur = 100;
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    {
        TestServer server({.file = file});
        server.GetPlayer("mai").info.level = 4;
        setrlimit(RLIMIT_FSIZE, &room);
        log.Take();
        CHECK(!server.Save() && log.Errors() == 1);
        TestClient client{server, server.player};
        client.LogIn();  // the game goes on
        client.Ask(ResetNameCS{.resetName = "小渡"});
        setrlimit(RLIMIT_FSIZE, &usual);
        CHECK(server.Stop());
    }
    for (const rlim_t size : {rlim_t(100), rlim_t(20'000), usual.rlim_cur}) {  // a server can even start
        room.rlim_cur = size;
        setrlimit(RLIMIT_FSIZE, &room);
        TestServer next({.file = file});
        CHECK(next.player.info.name == "小渡" && next.GetPlayer("mai").info.level == 4, size);
    }
    std::signal(SIGXFSZ, handler);
}

TEST("A large journal of the database is emptied when it is written to the disk") {
    TestFolder folder;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    TestServer server({.file = file});
    for (int i = 0; i < 50; ++i)
        server.WithLock([&] { server.player.mails = {{.msgStr = std::string(1 << 20, char('a' + i % 2))}}; });
    CHECK(std::filesystem::file_size(file + "-wal") > 40 << 20);
    CHECK(server.Save());
    CHECK_EQ(std::filesystem::file_size(file + "-wal"), 0u);
}

TEST("A disk that fills up during the game isn't mistaken for a changed saved game") {
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players", text(100'000, 'x');
    TestServer server({.file = file});
    server.player.mails = {{.msgStr = text}};
    CHECK(server.Save());
    server.WithLock([&] { server.player.mails.push_back({.msgStr = text}); });
    std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the resolution of file times is 4
    rlimit usual, full;
    getrlimit(RLIMIT_FSIZE, &usual);
    full = usual;
    full.rlim_cur = std::filesystem::file_size(file);  // it can be changed, but can't grow
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    CHECK(!server.Save());
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    log.Take();
    CHECK(server.Save() && log.Take().empty());
}

TEST("Players survive if another program deletes or changes the saved game while the server runs") {
    namespace fs = std::filesystem;
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const FakeClock evening(DateTime(2026, 12, 30, 20));
    const std::string file = Files::GetWritableRoot() + "/players", other = file + NameBackup("start");
    int level = 0;
    const auto play = [&](const std::function<void()>& disturb) {  // returns the saved level
        TestServer server({.file = file});
        const int saved = server.player.info.level;
        server.player.info.level = ++level;
        server.Save();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the resolution of file times is 4
        disturb();
        CHECK(server.Save());
        CHECK(server.Save());
        return saved;
    };
    for (int i = 0; i < 2; ++i) play([] {});
    log.Take();
    const std::function<void()> disturbances[] = {
        [&] { fs::remove(file); }, [&] { fs::copy_file(other, file, fs::copy_options::overwrite_existing); },
        [&] {
            fs::copy_file(other, file + "2");
            fs::rename(file + "2", file);
        }};
    for (const auto& disturb : disturbances) {
        CHECK_EQ(play(disturb), level - 1);
        CHECK_EQ(log.Take().size(), 1u);
        CHECK_EQ(play([] {}), level - 1);
    }
    CHECK(Files::Read("/players" + NameBackup("changed")) == Files::Read("/players" + NameBackup("start")));
}

TEST("Backups of the last seven days can be put back, whatever name the player gives to the present game") {
    namespace fs = std::filesystem;
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    const FakeClock evening(DateTime(2026, 12, 10, 20));
    const auto play = [&](int level) {  // returns the former level
        TestServer server({.file = file});
        return std::exchange(server.player.info.level, level);
    };
    const auto copyBack = [&](const std::string& kept) {  // as the README says
        CHECK_EQ(std::system(("cp --backup=numbered " + file + kept + " " + file).c_str()), 0);
    };
    const auto putBack = [&](int day) {
        FakeClock::Set(DateTime(2026, 12, day, 20));
        const std::string backup = NameBackup("start");
        FakeClock::Set(DateTime(2026, 12, 20, 20));
        copyBack(backup);
    };
    for (int day = 10; day <= 20; ++day) {
        FakeClock::Set(DateTime(2026, 12, day, 20));
        play(0);
        play(day);
        if (day > 15) continue;
        FakeClock::Set(DateTime(2030, 1, day, 20));  // the machine's clock is wrong
        play(day);
    }
    const auto backups = Files::List("/players.backups");
    CHECK_EQ(backups.size(), 8u);

    // Until the end of 2026, they were beside the file. Copies on a new machine may all have the same time.
    for (const int daysApart : {0, 1}) {
        const auto present = Files::List("/players.backups");
        for (int age = 0; age < 7; ++age) {
            const std::string old = file + ".start" + (age ? "." + std::to_string(age) : "");
            fs::rename(file + ".backups/" + present.at(size_t(7 - age)), old);
            fs::last_write_time(
                old, fs::file_time_type::clock::now() - age * std::chrono::days(daysApart) + std::chrono::seconds(30));
        }
        fs::rename(file + ".backups/hourly.save", file + ".old");
        fs::remove(file + ".backups");
        CHECK_EQ(play(20), 20);
    }
    CHECK(Files::List("/players.backups") == backups);
    for (int day = 14; day <= 20; ++day) {
        putBack(day);
        CHECK_EQ(play(day), day - 1);
    }
    fs::rename(file + ".~1~", file);
    CHECK_EQ(play(20), 20);

    // Names that the server has used until then, and some that a player may choose
    for (const std::string name : {".old", ".new", ".start", ".damaged", ".foreign", ".backup", "2", ".backups/players",
                                   ".backups/old.save", ".backups/2026-12-20.save"}) {
        fs::rename(file, file + name);
        putBack(15);
        CHECK_EQ(play(1), 14, name);
        CHECK_EQ(play(2), 1, name);
        fs::rename(file + name, file);
        CHECK_EQ(play(20), 20, name);
    }

    // What a killed server has written to its journal belongs to the game that the player leaves.
    const auto killAfter = [&](int level) {
        if (const pid_t killed = fork(); killed == 0) {
            TestServer server({.file = file});
            server.WithLock([&] { server.GetPlayer("player").info.level = level; });
            kill(getpid(), SIGKILL);
        } else waitpid(killed, nullptr, 0);
        CHECK(!Files::Read("/players-wal")->empty());
    };
    killAfter(4);
    putBack(17);
    CHECK_EQ(play(20), 16);
    killAfter(5);
    copyBack(".~8~");
    CHECK_EQ(play(6), 4);
    copyBack(".~9~");
    CHECK_EQ(play(20), 5);

    constexpr size_t VERSION = 63;  // place of the last digit in the file
    std::string older = *Files::Read("/players");
    older.at(VERSION) = 1;
    Files::Write("/players", older);
    CHECK_EQ(play(20), 20);
    CHECK(Files::Read("/players")->at(VERSION) > 1);  // the older version would lose what this one has changed

    FakeClock::Set(DateTime(2026, 12, 21, 20));
    std::string newer = *Files::Read("/players");
    newer.at(VERSION) = 99;
    Files::Write("/players", newer);
    CHECK_THROWS(play(6));  // a file of a newer version is refused, and doesn't replace a backup
    CHECK(Files::Read("/players") == newer && Files::List("/players.backups") == backups);
}
