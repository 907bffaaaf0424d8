// bellwild_tests [WORD...]: runs the tests whose name, file or row contains one of the words; without words, all tests.
// They run in parallel, each in a process of its own. A single test runs in this process, for debuggers. StartClock.h
// sets the date at which tests start.
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "Driver.h"
#include "Glyphs.h"
#include "Package.h"
#include "Sound.h"
#include "StartClock.h"
#include "Test.h"
#include "TestClient.h"
#include "TrueLines.h"
#include "XwConfig.h"

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
// Leaks are checked after each test and not at exit, where memory of static objects would be reported, too. Graphics
// drivers must stay loaded, or their memory is reported. libdbus, which SDL uses, leaks a buffer.
extern "C" const char* __asan_default_options() { return "leak_check_at_exit=0:print_suppressions=0"; }
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so"; }
extern "C" int dlclose(void*) { return 0; }
#else
// The game returns free memory to the system at each change of the scene, which only slows tests down.
extern "C" int malloc_trim(size_t) { return 0; }
#endif

namespace test {
namespace {

constexpr int PASSED = 40, FAILED = 41;  // exit codes; unusual ones, to notice tests that call exit
int s_failures = 0;

bool IsWanted(const Case& c, const Strings& words) {
    const std::string all = c.name + '\n' + c.file + '\n' + c.row;
    return words.empty() || std::ranges::any_of(words, [&](auto& word) { return all.find(word) != all.npos; });
}

bool Run(const Case& c) {
    s_failures = 0;
    if (c.isQuick) std::printf("%s:\n", c.row.c_str());
    try {
        UseNewFolder();
        StartClock();
        const TrueLines reports;
        c.run();
    } catch (const std::exception& e) { Fail(c.file.c_str(), 0, std::string("exception: ") + e.what()); }
#ifdef __SANITIZE_ADDRESS__
    if (__lsan_do_recoverable_leak_check()) Fail(c.file.c_str(), 0, "memory leak");
#endif
    std::fflush(stdout);
    return s_failures == 0;
}

class ProcessPool {
public:
    using Cases = std::span<const Case>;
    ProcessPool() {  // loads what all tests need, before any fork
        ConfigTables::ReadAll();
        for (const char* const font : {"", "bold"}) Font::Find(font);
        static std::vector<Clip> music;
        for (const std::string name :
             {"VN_Music_TownMusic", "VN_Air_TownMusic", "VN_Music_Wild_01", "VN_Music_Wild_02", "VNP_Music_Login",
              "VNP_Music_Battle_Npc", "VNP_Music_Battle_Event", "VNP_Music_Battle_Field", "VN_Weather_Sun"})
            music.push_back(SoundClip::Load("/AssetBundles/Sounds/SoundEffect/UI/" + name + ".assetbundle"));
        StartClock();
        TestServer server;
        TestClient{server, server.player}.LogIn();
    }
    void Start(Cases cases) {  // runs them one after the other in a new process
        static const size_t cores = std::max(1u, std::thread::hardware_concurrency());
        while (m_running.size() >= cores) WaitForProcess();
        std::FILE* const print = std::tmpfile();
        const pid_t parent = getpid(), process = fork();
        if (process < 0 || !print) throw std::runtime_error("can't start a process");
        if (process > 0) return void(m_running[process] = {cases, print});
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        if (getppid() != parent) _exit(1);
        dup2(fileno(print), STDOUT_FILENO);
        dup2(fileno(print), STDERR_FILENO);
        std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);  // keeps the output before a crash
        const rlimit work{MAX_CPU_SECONDS, MAX_CPU_SECONDS};
        setrlimit(RLIMIT_CPU, &work);
        alarm(MAX_SECONDS);
        _exit(std::ranges::count_if(cases, Run) == std::ssize(cases) ? PASSED : FAILED);
    }
    // Waits for all processes, prints the failures and returns the names of the failed tests. Rows share their test's
    // name.
    std::set<std::string> Finish() {
        while (!m_running.empty()) WaitForProcess();
        std::set<std::string> names;
        for (const auto& [first, told] : m_failed) {
            std::fputs(told.c_str(), stdout);
            names.insert(first->name);
        }
        return names;
    }

private:
    static constexpr int MAX_CPU_SECONDS = 1200;  // seconds of processor time, so a busy machine doesn't matter
    static constexpr int MAX_SECONDS = 3600;      // seconds; for tests that wait forever, which takes no processor time

    struct Process {
        Cases cases;
        std::FILE* print;
    };

    void WaitForProcess() {
        int status;
        rusage used;
        const auto ended = m_running.extract(wait3(&status, 0, &used));
        if (!ended) return;
        const auto& [cases, print] = ended.mapped();
        const Case& first = cases.front();
        std::string name = first.row.empty() ? first.name : first.name + ": " + first.row;
        if (cases.size() > 1) name += " to " + cases.back().row;
        const auto [seconds, micros] = used.ru_utime;
        const double work = double(seconds + used.ru_stime.tv_sec) + double(micros + used.ru_stime.tv_usec) / 1e6;
        const int code = WIFEXITED(status) ? WEXITSTATUS(status) : 0;
        if (code == PASSED) {
            if (work > 2 * double(cases.size())) {
                std::printf("slow, %.1f s of processor time: %s\n", work, name.c_str());
                std::fflush(stdout);
            }
        } else {
            std::string& told = m_failed[&first];
            std::rewind(print);
            for (int letter; (letter = std::fgetc(print)) != EOF;) told += char(letter);
            // The leak checker sometimes crashes when a thread is just ending: retry once.
            if (told.find("LeakSanitizer has encountered a fatal error") != told.npos &&
                m_again.insert(&first).second) {
                std::fclose(print);
                m_failed.erase(&first);
                return Start(cases);
            }
            if (WIFSIGNALED(status)) told += std::string("  ended by a signal: ") + strsignal(WTERMSIG(status)) + '\n';
            else if (code != FAILED) told += "  exited with code " + std::to_string(code) + '\n';
            told += "FAILED " + name + '\n';
        }
        std::fclose(print);
    }

    std::map<pid_t, Process> m_running;
    std::map<const Case*, std::string> m_failed;  // with their output
    std::set<const Case*> m_again;
};

}  // namespace

std::vector<Case>& Cases() {
    static std::vector<Case> cases;
    return cases;
}

std::vector<void (*)()>& RowLists() {
    static std::vector<void (*)()> lists;
    return lists;
}

Register::Register(const char* name, const char* file, void (*run)()) { Cases().push_back({name, file, run, {}}); }

void Fail(const char* file, int line, const std::string& what) {
    if (redirectFailure) return redirectFailure(std::string(file) + ":" + std::to_string(line) + ": " + what);
    constexpr int MAX_FAILURES = 100;  // ends loops that tap until something happens
    std::printf("  %s:%d: %s\n", file, line, what.c_str());
    if (++s_failures < MAX_FAILURES) return;
    std::printf("  too many failures, stopping this test\n");
    std::fflush(stdout);
    _exit(FAILED);
}

}  // namespace test

int main(int argc, char** argv) {
    using namespace test;
    for (size_t i = 0; i < RowLists().size(); ++i) RowLists()[i]();  // a list may add another one
    std::erase_if(Cases(), [words = Strings(argv + 1, argv + argc)](const Case& c) { return !IsWanted(c, words); });
    Driver::fail = [](const std::string& what) { Fail("Game", 0, what); };

    std::string folder = std::filesystem::temp_directory_path() / "bellwild_tests_XXXXXX";
    if (!mkdtemp(folder.data())) {
        std::printf("can't create a temporary folder\n");
        return 1;
    }
    setenv("TMPDIR", folder.c_str(), 1);
    UsePackage();

    std::set<std::string> names, failed;
    for (const Case& c : Cases()) names.insert(c.name);
    if (Cases().size() == 1) {
        if (!Run(Cases()[0])) {
            failed = names;
            std::printf("FAILED %s\n", Cases()[0].name.c_str());
        }
    } else if (!names.empty()) {
        ProcessPool pool;
        // Quick rows per process, as starting one takes longer than a row.
        constexpr std::ptrdiff_t ROWS_PER_PROCESS = 8;
        for (auto c = Cases().cbegin(), next = c; c != Cases().cend(); c = next) {
            const auto follows = [&](const Case& one) { return c->isQuick && one.name == c->name; };
            next = std::find_if_not(c + 1, Cases().cend(), follows);
            next = std::min(next, c + ROWS_PER_PROCESS);
            pool.Start({c, next});
        }
        failed = pool.Finish();
    }
    std::error_code ignored;  // a process that is just ending may still write there
    std::filesystem::remove_all(folder, ignored);
    std::printf("%zu passed, %zu failed\n", names.size() - failed.size(), failed.size());
    return !failed.empty() || names.empty();
}
