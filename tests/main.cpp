// bellwild_tests [NAME...]: runs the tests whose name or file contains one of the words, or all.
#include <chrono>
#include <cstdio>
#include <cstring>

#include "Driver.h"
#include "Test.h"

namespace test {

static int s_failures = 0;

std::vector<Case>& Cases() {
    static std::vector<Case> cases;
    return cases;
}

void Fail(const char* file, int line, const std::string& what) {
    ++s_failures;
    std::printf("  %s:%d: %s\n", file, line, what.c_str());
}

static bool Wanted(const Case& c, int count, char** words) {
    if (count == 0) return true;
    for (int i = 0; i < count; ++i)
        if (std::strstr(c.name, words[i]) || std::strstr(c.file, words[i])) return true;
    return false;
}

}  // namespace test

int main(int argc, char** argv) {
    int passed = 0, failed = 0;
    Driver::fail = [](const std::string& what) { test::Fail("Game", 0, what); };
    for (const test::Case& c : test::Cases()) {
        if (!test::Wanted(c, argc - 1, argv + 1)) continue;
        test::s_failures = 0;
        const auto start = std::chrono::steady_clock::now();
        try {
            c.run();
        } catch (const std::exception& e) {
            test::Fail(c.file, 0, std::string("exception: ") + e.what());
        }
        const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        if (test::s_failures) std::printf("FAILED %s\n", c.name);
        else if (seconds > 2) std::printf("slow, %.1f s: %s\n", seconds, c.name);
        ++(test::s_failures ? failed : passed);
        std::fflush(stdout);
    }
    std::printf("%d passed, %d failed\n", passed, failed);
    return failed || passed == 0;
}
