// MEASURE("reading a thing", 0.7) {              // aim: at most 0.7 of the yardstick's time
//     std::string bytes = ...;                   // prepared once, outside the measure
//     return {[=] { Keep(Ours(bytes)); }, [=] { Keep(Theirs(bytes)); }};
// }
// Without a yardstick the aim is in milliseconds: return {[=] { Keep(Ours(bytes)); }};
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

// The compiler must believe that somebody looks at the value.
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
