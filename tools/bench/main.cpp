// bellwild_bench [WORD...]: runs all benchmarks, or those whose name contains one of the words, and prints medians.
//
// Each benchmark runs in a process of its own, since objects left over from one would slow down the frames of the next.
// Our code and the yardstick are measured alternately, so that other load on the machine affects both.
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>

#include "Bench.h"
#include "Package.h"

namespace {

constexpr int TURNS = 41;
constexpr double LEAST_SECONDS = 0.004;  // per turn, far above the resolution of the clock

// Average time of a call within one turn. The number of calls is determined anew in each turn, because a single slow
// call (the first one, or one that was interrupted) says nothing about the others.
double Seconds(const std::function<void()>& run) {
    const auto start = std::chrono::steady_clock::now();
    std::chrono::duration<double> passed{};
    int calls = 0;
    while (passed.count() < LEAST_SECONDS) {
        for (const int end = 2 * calls + 1; calls < end; ++calls) run();
        passed = std::chrono::steady_clock::now() - start;
    }
    return passed.count() / calls;
}

double Median(std::vector<double>& values) {
    std::ranges::nth_element(values, values.begin() + values.size() / 2);
    return values[values.size() / 2];
}

bool Wanted(const char* name, int count, char** words) {
    return count == 0 || std::any_of(words, words + count, [&](const char* word) { return std::strstr(name, word); });
}

bool Misses(const bench::Measure& measure) {
    UsePackage();
    const bench::Pair pair = measure.prepare();
    std::vector<double> ours, yardstick;
    for (int turn = 0; turn < TURNS; ++turn) {
        ours.push_back(Seconds(pair.ours));
        if (pair.yardstick) yardstick.push_back(Seconds(pair.yardstick));
    }
    const double our = Median(ours), their = pair.yardstick ? Median(yardstick) : 0.001;
    const bool misses = our > measure.aim * their;
    std::printf("%-44s %8.3f ms", measure.name, our * 1000);
    if (pair.yardstick) std::printf(" %8.3f ms   ratio %.2f, aim %.2f", their * 1000, our / their, measure.aim);
    else std::printf("   aim %.1f ms", measure.aim);
    std::puts(misses ? "  too slow" : "");
    return misses;
}

}  // namespace

std::vector<bench::Measure>& bench::Measures() {
    static std::vector<Measure> measures;
    return measures;
}

int main(int argc, char** argv) {
    // Otherwise large blocks would be returned to the system after each call, which would dominate the measured time.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    int missed = 0;
    for (const bench::Measure& measure : bench::Measures()) {
        if (!Wanted(measure.name, argc - 1, argv + 1)) continue;
        const pid_t child = fork();
        if (child == 0) return Misses(measure);
        int ended = 0;
        waitpid(child, &ended, 0);
        if (!WIFEXITED(ended)) std::fprintf(stderr, "%s: crashed\n", measure.name);
        missed += ended != 0;
    }
    return missed != 0;
}
