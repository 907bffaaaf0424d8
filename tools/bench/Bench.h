// MEASURE("reading a thing", 0.7) {              // target: at most 0.7 of the time that the yardstick takes
//     std::string bytes = ...;                   // preparations, not measured
//     return {[=] { Keep(Ours(bytes)); }, [=] { Keep(Theirs(bytes)); }};
// }
// Without a yardstick, the target is in milliseconds: return {[=] { Keep(Ours(bytes)); }};
#pragma once
#include <functional>
#include <vector>

namespace bench {

struct Pair {
    std::function<void()> ours, yardstick = nullptr;
};

struct Measure {
    const char* name;
    double aim;
    Pair (*prepare)();
};
std::vector<Measure>& Measures();

struct Register {
    Register(const char* name, double aim, Pair (*prepare)()) { Measures().push_back({name, aim, prepare}); }
};

// Keeps the compiler from optimizing the computation of the value away.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "g"(&value) : "memory");
}

}  // namespace bench

#define MEASURE_JOIN2(a, b) a##b
#define MEASURE_JOIN(a, b) MEASURE_JOIN2(a, b)
#define MEASURE(name, aim) MEASURE_AT(name, aim, __COUNTER__)
#define MEASURE_AT(name, aim, n)                                                                        \
    static bench::Pair MEASURE_JOIN(Prepare, n)();                                                      \
    static const bench::Register MEASURE_JOIN(registerMeasure, n)(name, aim, MEASURE_JOIN(Prepare, n)); \
    static bench::Pair MEASURE_JOIN(Prepare, n)()
