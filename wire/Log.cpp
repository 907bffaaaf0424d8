#include "Log.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/stat.h>
#include <unistd.h>

#include <climits>
#include <map>
#include <mutex>

#include "Clock.h"

namespace Log {
namespace {

std::mutex s_lock;
std::function<void(Level, const std::string&)> s_listener;
Level s_lowest = Level::Info;
thread_local std::string s_machine;  // see SetMachine
std::string s_unprinted;             // text that the terminal hasn't taken yet

// Prints what the terminal takes. A terminal can stop taking text, for example after Ctrl+S. Only the first line after
// that waits, for a second, since the caller may hold the server's lock.
void PrintText() {
    constexpr int TIMEOUT = 1000;
    static bool s_isStuck = false;
    // O_NONBLOCK would apply to all programs that share a file description, so the log opens the terminal again. Files
    // never block, and have to be written at the common position.
    struct stat info {};
    const bool isFile = fstat(STDERR_FILENO, &info) == 0 && S_ISREG(info.st_mode);
    const int own = isFile ? -1 : open("/proc/self/fd/2", O_WRONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC);
    pollfd output{own < 0 ? STDERR_FILENO : own, POLLOUT, 0};
    while (!s_unprinted.empty()) {
        const bool isReady = poll(&output, 1, s_isStuck ? 0 : TIMEOUT) > 0;
        const size_t size = std::min<size_t>(s_unprinted.size(), PIPE_BUF);
        const ssize_t length = isReady ? write(output.fd, s_unprinted.data(), size) : 0;
        s_isStuck = length <= 0;
        if (s_isStuck) break;
        s_unprinted.erase(0, size_t(length));
    }
    if (own >= 0) close(own);
}

void Print(Level level, const std::string& line) {
    constexpr size_t MAX_UNPRINTED = 1 << 20;
    constexpr int MAX_LINES = 20;  // per minute, level and machine
    static const char* const names[] = {"info", "warning", "ERROR"};
    static std::string s_minute;
    static std::map<std::string, int> s_counts;  // lines in that minute
    const std::string time = Clock::Now().ToString("yyyy-MM-dd HH:mm:ss"), minute = time.substr(0, time.rfind(':'));
    std::string text = time + " " + names[int(level)] + ": " + line + "\n";
    if (!s_machine.empty()) {
        if (std::exchange(s_minute, minute) != minute) s_counts.clear();
        const int count = ++s_counts[names[int(level)] + s_machine];
        if (count > MAX_LINES) return;
        if (count == MAX_LINES) text += "No more such lines from " + s_machine + " are printed in this minute.\n";
    }
    if (s_unprinted.size() < MAX_UNPRINTED) s_unprinted += text;
    PrintText();
}

void Write(Level level, std::string line) {
    for (size_t at = 0; at < line.size(); ++at) {  // control characters could change the terminal
        const uint8_t letter = uint8_t(line[at]);
        if (letter < ' ' || letter == 0x7f) line[at] = ' ';
        if (at && line[at - 1] == '\xc2' && letter >= 0x80 && letter < 0xa0) line[at - 1] = line[at] = ' ';
    }
    std::lock_guard guard(s_lock);
    static std::string s_last;
    const bool isRepeated = std::exchange(s_last, line) == line;  // goes to the listener, but isn't printed
    if (level >= s_lowest && !isRepeated) Print(level, line);
    if (s_listener) s_listener(level, line);
}

}  // namespace

void Info(const std::string& line) { Write(Level::Info, line); }
void Warning(const std::string& line) { Write(Level::Warning, line); }
void Error(const std::string& line) { Write(Level::Error, line); }

void Listen(std::function<void(Level, const std::string&)> listener) {
    std::lock_guard guard(s_lock);
    s_listener = std::move(listener);
}

void Show(Level lowest) { s_lowest = lowest; }

void SetMachine(const std::string& address) { s_machine = address == "127.0.0.1" ? "" : address; }

void Flush() {
    std::lock_guard guard(s_lock);
    PrintText();
}

}  // namespace Log
