// Whatever two players do together goes on when a program stands still for a second: the game of one of them, or the
// server. The tests of that are played once more, and every few steps, when game and server have just talked, one of
// the programs is stopped.
//     ./test stopped            a fight of two
//     STOP=20 ./test stopped    all of them, stopped at every step; with less at some, and SEED=7 at others
#include <unistd.h>

#include "Clock.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "TcpLcMgr.h"

namespace {

constexpr float SECOND = 1, FRAME = 1 / 60.0f;
constexpr int EACH = 20;  // steps, after which the same program is stopped again

int Told(const char* name) { return std::getenv(name) ? std::atoi(std::getenv(name)) : 0; }

// As whoever presses Ctrl+Z: what waits in the system's calls is interrupted.
void StopThisProcess() { CHECK(std::system("kill -STOP $PPID; sleep 0.001; kill -CONT $PPID") == 0); }

// Since the last frame something has come or gone.
bool HasTalked() {
    static int64_t s_said = 0;
    const TcpSocket* line = TcpLcMgr::GetSocket();
    const int64_t said = line ? line->GetTraffic().sent + line->GetTraffic().received : 0;
    return std::exchange(s_said, said) != said || HttpMgr::CountRequests() > 0;
}

void Stop(Driver& game, bool isServer) {
    StopThisProcess();
    if (isServer)  // nobody is answered while the game goes on
        game.server.WithLock([] {
            for (float passed = 0; passed < SECOND; passed += FRAME) Engine::Frame(FRAME);
        });
    else Engine::Frame(SECOND);
    const DateTime now = Clock::UtcNow();
    usleep(1);
    const bool stands = Clock::UtcNow() == now;  // as the test wants it
    (stands ? Clock::Set : Clock::Start)(now.AddSeconds(SECOND));
}

// Her game is another process, which has this from here, too.
void PlayStopped(const test::Case& together, int first) {
    interrupt = [first, steps = 0, watched = 0](Driver& game) mutable {
        using enum TcpSocket::State;
        constexpr int FRAMES = 30;  // in which a fight would break off
        const TcpSocket* line = TcpLcMgr::GetSocket();
        if (watched > 0 && --watched && !losesLine && line && line->GetState() == Lost) {
            test::Fail("A live fight", 0, "has lost its connection because a program stood still for a second");
            watched = 0;
        }
        if (!HasTalked()) return;
        const int step = (steps++ + EACH - first) % EACH;
        const bool isHers = !Driver::elsewhere.empty();
        if (step != 0 && (step != EACH / 2 || isHers)) return;
        if (line && line->GetState() == Connected) watched = FRAMES;
        Stop(game, step != 0);
    };
    together.run();
    interrupt = nullptr;
}

const test::Register s_stopped([] {
    const std::string name = "What two do together goes on when a program is stopped for a second",
                      usual = "Who vanishes from a live fight has lost it, and the other one has won";
    const std::vector<test::Case> all = test::Cases();
    const int often = Told("STOP");
    int first = Told("SEED");
    for (const test::Case& one : all) {
        if (one.file.find("test_together") == one.file.npos || (!often && one.name != usual)) continue;
        for (int i = 0; i < std::max(1, often); ++i, ++first)
            test::Cases().push_back({name, __FILE__, [one, at = first % EACH] { PlayStopped(one, at); },
                                     "from step " + std::to_string(first % EACH) + " on: " + one.name + " " + one.row});
    }
    if (test::Cases().size() == all.size())
        test::Cases().push_back(
            {name, __FILE__, [=] { test::Fail(__FILE__, __LINE__, "no test is called " + usual); }, ""});
});

}  // namespace
