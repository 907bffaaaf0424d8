// bellwild_bench [WORD...]: measures all, or those whose name contains a word, each in a process of its own: what one
// has made would make the next one's frames dear. Ours and the yardstick take turns, so that a busy machine slows both;
// what is printed are medians.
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
constexpr double LEAST_SECONDS = 0.004;  // of one turn: far above what the clock can't tell

// What a call takes in one turn. How many fit is found anew each time: a first call that prepares much, or one that the
// machine had no time for, says nothing of the others.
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
    std::puts(misses ? "  misses" : "");
    return misses;
}

}  // namespace

std::vector<bench::Measure>& bench::Measures() {
    static std::vector<Measure> measures;
    return measures;
}

int main(int argc, char** argv) {
    // Large blocks would go back to the system after each call, and their return would be what is measured.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    int missed = 0;
    for (const bench::Measure& measure : bench::Measures()) {
        if (!Wanted(measure.name, argc - 1, argv + 1)) continue;
        const pid_t child = fork();
        if (child == 0) return Misses(measure);
        int ended = 0;
        waitpid(child, &ended, 0);
        if (!WIFEXITED(ended)) std::fprintf(stderr, "%s: breaks off\n", measure.name);
        missed += ended != 0;
    }
    return missed != 0;
}
