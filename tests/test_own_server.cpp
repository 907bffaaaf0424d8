// Runs the real server program, as ./play does.
#include <csignal>
#include <filesystem>
#include <fstream>

#include "Eventually.h"
#include "OwnServer.h"
#include "Test.h"
#include "TestFolder.h"
#include "Transfer.h"

TEST("A second game with a server of its own notices that the first is open") {
    const TestFolder folder;
    Files::MakeFolder("/");
    CHECK(IsOnlyGame());
    CHECK(!IsOnlyGame());
}

TEST("The game restarts its own server at the same address if it dies") {
    const TestFolder folder;
    const std::string program = Files::GetWritableRoot() + "/program", pidFile = program + ".pid";
    const auto server = std::filesystem::read_symlink("/proc/self/exe").replace_filename("bellserver");
    Files::Write(program, "#!/bin/sh\necho $$ >" + pidFile + "\nexec " + server.string() + " \"$@\"\n");
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);

    const std::string address = WaitForAddress(StartOwnServer(program, false));
    const auto answers = [&] {
        const auto transfer = Transfer::Get(address);
        return Eventually([&] { return transfer->IsFinished(); }) && transfer->Status();
    };
    for (pid_t process = 0, last = 0; const int time : {1, 2}) {
        CHECK(Eventually([&] { return std::ifstream(pidFile) >> process && process != last && answers(); }), time);
        if (process) kill(last = process, SIGKILL);
    }
}
