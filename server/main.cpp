// bellserver [PORT [FIGHT_PORT [FILE [WORD]]]]: serves this machine until it is told to end. The file keeps the
// players; the word is the one that clients scramble with.
#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "Server.h"

int main(int argc, char** argv) {
    constexpr timespec SAVE_EVERY{10, 0};
    sigset_t ends;  // blocked before any thread begins, so that only this one hears them
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    if (argc > 4) Frames::channelWord = argv[4];
    try {
        Server server({.port = argc > 1 ? std::atoi(argv[1]) : 9501,
                       .fightPort = argc > 2 ? std::atoi(argv[2]) : 9502,
                       .file = argc > 3 ? argv[3] : ""});
        std::printf("%s\n", server.Url().c_str());
        std::fflush(stdout);
        while (sigtimedwait(&ends, nullptr, &SAVE_EVERY) < 0) server.Save();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "bellserver: %s\n", error.what());
        return 1;
    }
}
