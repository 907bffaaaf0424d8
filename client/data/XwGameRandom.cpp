#include "XwGameRandom.h"

int XwGameRandom::next(int bits) { return int(uint32_t(Step() >> (48 - bits))); }

int XwGameRandom::Random(int bound) {
    if (bound < 1) return -1;
    if ((bound & (bound - 1)) == 0) return int((int64_t(bound) * int64_t(Step() >> 17)) >> 31);
    while (true) {
        const int64_t drawn = int64_t(Step() >> 17), value = drawn % bound;
        if (drawn - value + (bound - 1) <= INT32_MAX) return int(value);  // else in the last, incomplete block
    }
}
