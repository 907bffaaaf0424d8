#include "OwnServer.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <thread>

#include "Files.h"
#include "Log.h"

static int s_news = -1;  // delivers the server's address, and later a byte for each time that the server has ended

// Returns a file descriptor from which the server's output can be read.
static int StartServer(const char* program, bool isOpen, const std::string& port, const std::string& players) {
    int line[2];
    if (pipe2(line, O_CLOEXEC) != 0) return -1;
    if (fork() == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        dup2(line[1], STDOUT_FILENO);
        if (isOpen) execl(program, program, "--host", port.c_str(), "9502", players.c_str(), nullptr);
        else execl(program, program, port.c_str(), "0", players.c_str(), nullptr);
        _exit(1);
    }
    close(line[1]);
    return line[0];
}

bool IsOnlyGame() {
    const std::string file = Files::GetWritableRoot() + "/game.lock";
    const int lock = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);  // until this program ends
    return flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

int StartOwnServer(const std::string& program, bool isOpen) {
    int line[2];
    if (pipe2(line, O_CLOEXEC) != 0) return -1;
    const std::string players = Files::GetWritableRoot() + "/server.save";
    if (fork() == 0) {  // a separate process, so that restarted servers don't inherit what the client has opened since
        prctl(PR_SET_PDEATHSIG, SIGTERM);
        std::string port = isOpen ? "9501" : "0";
        for (bool hasStarted = false;;) {
            const auto next = std::chrono::steady_clock::now() + std::chrono::seconds(5);
            const int server = StartServer(program.c_str(), isOpen, port, players);
            const std::string address = WaitForAddress(server);
            if (!hasStarted) {
                if (address.empty()) _exit(1);
                dprintf(line[1], "%s\n", address.c_str());
                port = address.substr(address.rfind(':') + 1);
                hasStarted = true;
            }
            wait(nullptr);
            close(server);
            (void)!write(line[1], "", 1);
            Log::Warning("The game server has ended by itself, and is started again");
            std::this_thread::sleep_until(next);  // in case each one crashes immediately
        }
    }
    close(line[1]);
    return s_news = line[0];
}

bool TakeOwnServerCrash() {
    bool hasCrashed = false;
    pollfd news{s_news, POLLIN, 0};
    for (char end = 0; poll(&news, 1, 0) > 0 && news.revents & POLLIN && read(s_news, &end, 1) == 1;) hasCrashed = true;
    return hasCrashed;
}

std::string WaitForAddress(int server) {
    std::string address;
    for (char c = 0; read(server, &c, 1) == 1 && c != '\n';) address += c;
    while (address.ends_with('/')) address.pop_back();
    return address;  // `server` stays open, since the server may print more
}
