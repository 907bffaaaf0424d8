#include "Utf8.h"

#include <cstdint>
#include <cstring>

namespace Utf8 {
namespace {

struct Sequence {
    int size;  // bytes up to where it ends or breaks off
    bool valid;
};

Sequence First(const unsigned char* text, const unsigned char* end) {
    const unsigned char lead = *text;
    if (lead < 0x80) return {1, true};
    if (lead < 0xC2 || lead > 0xF4) return {1, false};
    const int size = lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    // The second byte keeps out overlong forms, surrogates and what lies beyond U+10FFFF.
    unsigned char lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    unsigned char highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    for (int i = 1; i < size; ++i) {
        if (text + i == end || text[i] < lowest || text[i] > highest) return {i, false};
        lowest = 0x80;
        highest = 0xBF;
    }
    return {size, true};
}

// Behind what needs no closer look: ASCII, eight at a time, and the three-byte letters of most of the world's scripts.
const unsigned char* SkipPlain(const unsigned char* p, const unsigned char* end) {
    while (true) {
        for (uint64_t eight; end - p >= 8; p += 8) {
            std::memcpy(&eight, p, 8);
            if (eight & 0x8080808080808080) break;
        }
        while (p < end && *p < 0x80) ++p;
        const unsigned char* letters = p;
        while (end - p >= 3 && p[0] > 0xE0 && p[0] < 0xF0 && p[0] != 0xED && ((p[1] ^ 0x80) | (p[2] ^ 0x80)) < 0x40)
            p += 3;
        if (p == letters) return p;
    }
}

}  // namespace

bool Valid(std::string_view text) {
    auto p = reinterpret_cast<const unsigned char*>(text.data());
    const auto end = p + text.size();
    while ((p = SkipPlain(p, end)) < end) {
        const Sequence sequence = First(p, end);
        if (!sequence.valid) return false;
        p += sequence.size;
    }
    return true;
}

std::string Repaired(std::string_view text) {
    std::string repaired;
    for (size_t at = 0; at < text.size();) {
        const auto p = reinterpret_cast<const unsigned char*>(text.data()) + at;
        const Sequence sequence = First(p, p + text.size() - at);
        if (sequence.valid) repaired.append(text, at, sequence.size);
        else repaired += "\uFFFD";
        at += sequence.size;
    }
    return repaired;
}

}  // namespace Utf8
