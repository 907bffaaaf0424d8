// Runs the tests of two players once more, while one of the programs, the game of a player or the server, is suspended
// for a second every few steps. What the players do must go on all the same. The programs are suspended when client and
// server have just exchanged data.
//     ./test stopped            one live fight
//     STOP=20 ./test stopped    all tests of two players, suspended at every step
//     STOP=3 ./test stopped     the same at some of the steps; SEED=7 chooses others
#include <unistd.h>

#include "Clock.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "TcpLcMgr.h"

namespace {

constexpr float SECOND = 1, FRAME = 1 / 60.0f;
constexpr int STEPS_BETWEEN = 20;  // steps until the same program is suspended again

int GetNumber(const char* name) { return std::getenv(name) ? std::atoi(std::getenv(name)) : 0; }

// Does what Ctrl+Z and fg do. Blocking system calls are interrupted.
void SuspendThisProcess() { CHECK(std::system("kill -STOP $PPID; sleep 0.001; kill -CONT $PPID") == 0); }

// Returns whether the client has exchanged data with a server since the last call.
bool HasTraffic() {
    static int64_t s_said = 0;
    const TcpSocket* line = TcpLcMgr::GetSocket();
    const int64_t said = line ? line->GetTraffic().sent + line->GetTraffic().received : 0;
    return std::exchange(s_said, said) != said || HttpMgr::CountRequests() > 0;
}

void Suspend(Driver& game, bool isServer) {
    SuspendThisProcess();
    if (isServer)  // the server answers no requests while the client goes on
        game.server.WithLock([] {
            for (float passed = 0; passed < SECOND; passed += FRAME) Engine::Frame(FRAME);
        });
    else Engine::Frame(SECOND);
    const DateTime now = Clock::UtcNow();
    usleep(1);
    const bool stands = Clock::UtcNow() == now;  // the test has stopped the clock
    (stands ? Clock::Set : Clock::Start)(now.AddSeconds(SECOND));
}

// The second player's game runs in a forked process, which inherits `interrupt`.
void RunSuspended(const test::Case& together, int first) {
    interrupt = [first, steps = 0, watched = 0](Driver& game) mutable {
        using enum TcpSocket::State;
        constexpr int FRAMES = 30;  // within which a live fight would lose its connection
        const TcpSocket* line = TcpLcMgr::GetSocket();
        if (watched > 0 && --watched && !cutsFight && line && line->GetState() == Lost) {
            test::Fail("A live fight", 0, "lost its connection because a program was suspended for a second");
            watched = 0;
        }
        if (!HasTraffic()) return;
        const int step = (steps++ + STEPS_BETWEEN - first) % STEPS_BETWEEN;
        const bool isHers = !Driver::otherServer.empty();
        if (step != 0 && (step != STEPS_BETWEEN / 2 || isHers)) return;
        if (line && line->GetState() == Connected) watched = FRAMES;
        Suspend(game, step != 0);
    };
    together.run();
    interrupt = nullptr;
}

void AddSuspendedTests() {
    const std::string name = "What two players do together goes on after a program was stopped for a second",
                      usual = "A player who disconnects during a live fight loses it, and the other one wins";
    const std::vector<test::Case> all = test::Cases();
    const int often = GetNumber("STOP");
    int first = GetNumber("SEED");
    for (const test::Case& one : all) {
        if (one.file.find("two_players") == one.file.npos || (!often && one.name != usual)) continue;
        for (int i = 0; i < std::max(1, often); ++i, ++first)
            test::Cases().push_back(
                {name, __FILE__, [one, at = first % STEPS_BETWEEN] { RunSuspended(one, at); },
                 "from step " + std::to_string(first % STEPS_BETWEEN) + " on: " + one.name + " " + one.row});
    }
    if (test::Cases().size() == all.size())
        test::Cases().push_back(
            {name, __FILE__, [=] { test::Fail(__FILE__, __LINE__, "there is no test " + usual); }, ""});
}
// Runs after all other row lists, since it copies their tests.
const test::Register s_stopped([] { test::RowLists().push_back(&AddSuspendedTests); });

}  // namespace
