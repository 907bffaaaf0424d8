#include "Log.h"

#include <cstdio>
#include <mutex>

#include "Clock.h"

namespace Log {
namespace {

std::mutex s_lock;
std::function<void(Level, const std::string&)> s_listener;
Level s_lowest = Level::Info;

void Write(Level level, std::string line) {
    for (size_t at = 0; at < line.size(); ++at) {  // control characters could change the terminal
        const uint8_t letter = uint8_t(line[at]);
        if (letter < ' ' || letter == 0x7f) line[at] = ' ';
        if (at && line[at - 1] == '\xc2' && letter >= 0x80 && letter < 0xa0) line[at - 1] = line[at] = ' ';
    }
    std::lock_guard guard(s_lock);
    static const char* const names[] = {"info", "warning", "ERROR"};
    static std::string s_last;
    const bool isRepeated = std::exchange(s_last, line) == line;  // goes to the listener, but isn't printed
    if (level >= s_lowest && !isRepeated) {
        const std::string time = Clock::Now().ToString("yyyy-MM-dd HH:mm:ss");
        std::fprintf(stderr, "%s %s: %s\n", time.c_str(), names[int(level)], line.c_str());
    }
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

}  // namespace Log
