// Runs the real server program, as ./play does.
#include <csignal>
#include <filesystem>
#include <fstream>

#include "Eventually.h"
#include "Game.h"
#include "OwnServer.h"
#include "Settings.h"
#include "Test.h"
#include "TestFolder.h"
#include "Transfer.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"

namespace {

struct ServerProgram {
    ServerProgram() {
        const auto server = std::filesystem::read_symlink("/proc/self/exe").replace_filename("bellserver");
        Files::Write(program, "#!/bin/sh\necho $$ >" + pidFile + "\nexec " + server.string() + " \"$@\"\n");
        std::filesystem::permissions(program, std::filesystem::perms::owner_all);
        address = WaitForAddress(StartOwnServer(program, false));
    }
    bool IsRunning() {  // and wasn't killed yet
        const auto answers = [&] {
            const auto transfer = Transfer::Get(address);
            return Eventually([&] { return transfer->IsFinished(); }) && transfer->Status();
        };
        return std::ifstream(pidFile) >> process && process != killed && answers();
    }
    void Kill() {
        CHECK(Eventually([&] { return IsRunning(); }));
        if (process) kill(killed = process, SIGKILL);
    }
    const std::string program = Files::GetWritableRoot() + "/program", pidFile = program + ".pid";
    std::string address;
    pid_t process = 0, killed = 0;
};

}  // namespace

TEST("A second game with a server of its own notices that the first is open") {
    const TestFolder folder;
    Files::MakeFolder("/");
    CHECK(IsOnlyGame());
    CHECK(!IsOnlyGame());
}

TEST("Two open games don't overwrite each other's settings") {
    const TestFolder folder;
    Settings::SetInt("volume", 1);
    Files::Write("/settings.json", R"({"volume": 2, "account": "mai"})");  // by the other game
    Settings::SetInt("speed", 3);
    CHECK_EQ(Settings::GetText("account") + std::to_string(Settings::GetInt("volume")), "mai2");
    const std::string saved = Files::Read("/settings.json").value_or("");
    for (const char* key : {"volume", "account", "speed"}) CHECK(saved.find(key) != saved.npos, key);
}

TEST("The game restarts its own server at the same address if it dies") {
    const TestFolder folder;
    ServerProgram server;
    for (int time = 0; time < 2; ++time) server.Kill();
    CHECK(Eventually([&] { return server.IsRunning(); }));
}

TEST("A guest whose own server crashes twice in a row is told about it, and gets back into the valley") {
    Game game(Game::AT_THE_START);
    game.skipsSyncCheck = true;  // compares with the server in this process
    const std::string account = "guest:" + XwAndroidSdkMgr::SdkGetMacAddress();
    {
        TestServer first({.file = Files::GetWritableRoot() + "/server.save"});
        first.CreateAvatar(first.GetPlayer(account), "小麦", "VN2_Hero_Mai");
    }
    ServerProgram server;
    XwPlatformDataMgr::m_platformInfo.m_domain = server.address;
    XwPlatformDataMgr::m_platformInfo.m_hasOwnServer = true;
    const auto until = [&](const std::function<bool()>& holds) {  // at the speed of a real game
        return Eventually(holds, [&] {
            game.Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
            CHECK(!game.Visible("LoginPanel"));
        });
    };
    const auto enter = [&] {
        CHECK(until([&] { return game.Visible("StartGameBtn") && !game.Visible("LoadingSceneWindow(Clone)"); }));
        game.TapText("START_GAME");
        CHECK(until([] { return XwAppManager::m_staHadLogined; }));
    };
    game.StartAgain();
    enter();
    server.Kill();
    CHECK(until([&] { return game.ShowsText("OWN_SERVER_RESTARTED"); }));
    server.Kill();
    game.TapText("CONFIRM");
    enter();
}
