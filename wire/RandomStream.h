// A seeded random number generator that gives the same numbers on every machine. Targets that must be the same for all
// players need a generator that isn't used for anything local or visual. (The battle rules have their own generator.)
#pragma once
#include <cstdint>
#include <span>
#include <utility>

class RandomStream {
public:
    explicit RandomStream(int seed = 0) { Seed(seed); }
    void Seed(int seed);

    int Range(int from, int to);        // excluding `to`; returns `from` if the range is empty
    float Range(float from, float to);  // including both ends
    float Value() { return Range(0.f, 1.f); }
    bool Chance(float probability);  // 0 never, 1 always
    template <class T>
    void Shuffle(std::span<T> items) {
        for (size_t i = items.size(); i > 1; --i) std::swap(items[i - 1], items[size_t(Range(0, int(i)))]);
    }

private:
    uint32_t Next();
    uint64_t m_state = 0;
};
