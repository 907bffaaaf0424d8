#include "Watchdog.h"

#include <sys/resource.h>
#include <sys/time.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstring>

namespace {

constexpr int TICK = 200'000, MAX_TICKS_PER_STEP = 50;  // microseconds of processor time; ticks per step
#ifdef __SANITIZE_ADDRESS__
constexpr long OVERHEAD = 2;  // times the memory
#else
constexpr long OVERHEAD = 1;
#endif
constexpr long MAX_MEMORY = 2'000'000 * OVERHEAD,
               MAX_GROWTH = 500'000 * OVERHEAD;  // KB: of the process, and of one step
constexpr int CRASHES[] = {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL};

struct sigaction s_before[NSIG];
char s_stack[1 << 16];  // for signal handlers, in case the normal stack has overflowed
char s_step[500];
std::atomic<int> s_count;
std::atomic<long> s_memory;  // KB, before the current step

long GetPeakMemory() {  // KB
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    return used.ru_maxrss;
}

// Called by signal handlers, so nothing here may allocate memory.
void Tell(const char* why) {
    for (const char* part : std::initializer_list<const char*>{"  ", why, ": ", s_step, "\n"})
        if (write(STDOUT_FILENO, part, std::strlen(part)) < 0) return;
}
void Crash(int signal) {
    Tell("crashes");
    sigaction(signal, &s_before[signal], nullptr);  // the fault repeats and reaches the previous handler
}
void CheckMemory() {
    if (GetPeakMemory() <= std::min(MAX_MEMORY, s_memory + MAX_GROWTH)) return;
    Tell("uses too much memory");
    _exit(1);
}
void Watch(int) {  // runs on any thread, the server's included
    static std::atomic<int> last = 0, ticks = 0;
    const int error = errno, count = s_count;
    ticks = count == last ? ticks + 1 : 0;
    last = count;
    CheckMemory();
    errno = error;
    if (ticks < MAX_TICKS_PER_STEP) return;
    Tell("takes too long");
    _exit(1);
}
void SetTimer(int every) {
    const itimerval time{{0, every}, {0, every}};
    setitimer(ITIMER_PROF, &time, nullptr);
}

}  // namespace

Watchdog::Watchdog() {
    s_memory = GetPeakMemory();
    const stack_t stack{.ss_sp = s_stack, .ss_flags = 0, .ss_size = sizeof s_stack};
    sigaltstack(&stack, nullptr);
    struct sigaction act {};
    act.sa_flags = SA_ONSTACK | SA_RESTART;
    act.sa_handler = Crash;
    for (const int signal : CRASHES) sigaction(signal, &act, &s_before[signal]);
    act.sa_handler = Watch;
    sigaction(SIGPROF, &act, nullptr);
    SetTimer(TICK);
}
Watchdog::~Watchdog() {
    SetTimer(0);
    for (const int signal : CRASHES) sigaction(signal, &s_before[signal], nullptr);
}
void Watchdog::operator()(const std::string& step) {
    CheckMemory();
    s_memory = GetPeakMemory();
    s_step[step.copy(s_step, sizeof s_step - 1)] = 0;
    ++s_count;
}
