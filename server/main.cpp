// bellserver [--host] [PORT [FIGHT_PORT [FILE [WORD]]]]
//
// Runs the game server until a signal ends it. --host accepts other machines, too. FILE is the save file, WORD the one
// that clients scramble with. Exit status 1 if the server couldn't start or the players couldn't be saved. The
// operator can type the commands of Payments.h at its terminal.
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <poll.h>
#include <sys/signalfd.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "Announcements.h"
#include "Log.h"
#include "LoginData.h"
#include "Payments.h"
#include "Server.h"
#include "ServerKey.h"

// Handles a line typed at the terminal. Returns false at the end of the input.
static bool HearLine(Server& server) {
    char typed[256];
    const ssize_t length = read(STDIN_FILENO, typed, sizeof typed);
    if (length <= 0) return false;
    std::fprintf(stderr, "%s\n", RunPaymentCommand(server, std::string(typed, size_t(length))).c_str());
    return true;
}

// The commands by which friends can join, one for each network address of this machine.
static std::string GetInvitation(const Server& server) {
    const std::string end = ":" + std::to_string(server.GetPort()) + "/key/" + ShortenServerKey(server.GetKey()) + "\n";
    std::string lines;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return lines;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET || one->ifa_flags & IFF_LOOPBACK) continue;
        char text[INET_ADDRSTRLEN];
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(one->ifa_addr)->sin_addr, text, sizeof text);
        lines += "./play --login https://" + std::string(text) + end;
    }
    freeifaddrs(all);
    return lines;
}

int main(int argc, char** argv) {
    const bool isOpen = argc > 1 && std::string_view(argv[1]) == "--host";
    if (isOpen) {
        --argc;
        ++argv;
    }
    constexpr int SAVE_EVERY = 10'000;  // milliseconds
    // Seconds for players on other machines to finish; a second SIGINT ends them early.
    constexpr int SHUTDOWN_DELAY = 10;
    // seconds; after a quick restart of the game the previous server may still be saving.
    constexpr int LOCK_TIMEOUT = 15;
    sigset_t ends;  // blocked before any thread starts, so that only this thread receives them
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    signal(SIGTTIN, SIG_IGN);  // don't stop when reading the terminal in the background
    if (argc > 4) Frames::channelWord = argv[4];
    try {
        Server server({.port = argc > 1 ? std::atoi(argv[1]) : 9501,
                       .fightPort = argc > 2 ? std::atoi(argv[2]) : 9502,
                       .file = argc > 3 ? argv[3] : "",
                       .lockTimeout = LOCK_TIMEOUT,
                       .isOpen = isOpen});
        server.Start();
        if (isOpen) {
            const std::string invitation = GetInvitation(server);
            std::fprintf(stderr, "Friends on the same network can join with:\n%s", invitation.c_str());
            server.WithLock([&] { server.Edit<LoginData>().invitation = invitation; });
        }
        std::printf("%s\n", server.Url().c_str());  // the game logs in as soon as it has read this
        std::fflush(stdout);
        pollfd heard[] = {{signalfd(-1, &ends, SFD_CLOEXEC), POLLIN, 0},
                          {isatty(STDIN_FILENO) ? STDIN_FILENO : -1, POLLIN, 0}};  // only terminals can give commands
        while (!heard[0].revents) {
            poll(heard, std::size(heard), SAVE_EVERY);
            if (heard[1].revents && !HearLine(server)) {
                heard[1].fd = -1;
                heard[1].revents = 0;
            }
            if (!heard[0].revents) AnnounceSave(server, server.Save());
            Log::Flush();
        }
        signalfd_siginfo end;
        if (read(heard[0].fd, &end, sizeof end) > 0 && AnnounceEnd(server, SHUTDOWN_DELAY)) {
            std::fprintf(stderr, "Players on other machines were told that the server stops in %d seconds.\n",
                         SHUTDOWN_DELAY);
            // ignore the SIGTERM that the ending game may send
            sigemptyset(&ends);
            sigaddset(&ends, SIGINT);
            signalfd(heard[0].fd, &ends, 0);
            poll(heard, 1, SHUTDOWN_DELAY * 1000);
        }
        if (server.Stop()) return 0;
        Log::Error("The server has ended without saving: what the players did since the first error may be lost");
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "bellserver: %s\n", error.what());
        return 1;
    }
}
