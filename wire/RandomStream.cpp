#include "RandomStream.h"

void RandomStream::Seed(int seed) { m_state = uint32_t(seed); }

// SplitMix64, because even consecutive seeds give unrelated streams.
uint32_t RandomStream::Next() {
    uint64_t z = m_state += 0x9E3779B97F4A7C15;
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return uint32_t((z ^ z >> 31) >> 32);
}

int RandomStream::Range(int from, int to) {
    if (to <= from) return from;
    const uint64_t width = uint64_t(int64_t(to) - from);
    return int(from + int64_t(Next() * width >> 32));
}

float RandomStream::Range(float from, float to) {
    const double share = double(Next()) / UINT32_MAX;
    return float(from + (double(to) - from) * share);
}

bool RandomStream::Chance(float probability) { return double(Next()) < double(probability) * 4294967296.0; }
