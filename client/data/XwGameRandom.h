// The random number generator for everything that decides something in a battle. It gives the same numbers on every
// machine.
#pragma once
#include <cstdint>

class XwGameRandom {
public:
    virtual ~XwGameRandom() = default;
    explicit XwGameRandom(int64_t seed) : m_seed((uint64_t(seed) ^ MULTIPLIER) & MASK) {}

    virtual int Random(int bound);  // 0 to bound - 1; if bound < 1, returns -1 without drawing a number
    int next(int bits);
    int64_t v_seed() const { return int64_t(m_seed); }  // the current state, not the initial seed

    // Unused: never called, but part of the game's design.
    int nextInt() { return next(32); }

private:
    static constexpr uint64_t MULTIPLIER = 0x5DEECE66D, ADDEND = 11, MASK = (uint64_t(1) << 48) - 1;
    uint64_t Step() { return m_seed = (m_seed * MULTIPLIER + ADDEND) & MASK; }

    uint64_t m_seed;  // 48 bits
};
