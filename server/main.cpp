// bellserver [PORT [FIGHT_PORT [FILE [WORD]]]]: serves this machine until it is told to end. The file keeps the
// players; the word is the one that clients scramble with. Ends with 1 when it could not begin or the players could not
// be saved.
#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "Server.h"

int main(int argc, char** argv) {
    constexpr timespec SAVE_EVERY{10, 0};
    constexpr int PATIENCE = 10;  // the game was closed and started again: the server from before may still save
    sigset_t ends;                // blocked before any thread begins, so that only this one hears them
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    if (argc > 4) Frames::channelWord = argv[4];
    try {
        Server server({.port = argc > 1 ? std::atoi(argv[1]) : 9501,
                       .fightPort = argc > 2 ? std::atoi(argv[2]) : 9502,
                       .file = argc > 3 ? argv[3] : "",
                       .patience = PATIENCE});
        std::printf("%s\n", server.Url().c_str());
        std::fflush(stdout);
        while (sigtimedwait(&ends, nullptr, &SAVE_EVERY) < 0) server.Save();
        return server.Stop() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "bellserver: %s\n", error.what());
        return 1;
    }
}
