#include "Utf.h"

#include <cstring>

namespace Utf {
namespace {

constexpr char32_t BAD = 0xFFFD;

int Units(char32_t character) { return character > 0xFFFF ? 2 : 1; }
char LowerLetter(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }

// Skips valid text that can be checked quickly: ASCII, eight bytes at a time, and three-byte characters such as
// Chinese.
const char* SkipPlain(const char* p, const char* end) {
    const auto isContinuation = [](char byte) { return int8_t(byte) < -64; };  // 10xxxxxx
    while (true) {
        for (uint64_t eight; end - p >= 8; p += 8) {
            std::memcpy(&eight, p, 8);
            if (eight & 0x8080808080808080) break;
        }
        while (p < end && !(*p & 0x80)) ++p;
        const char* letters = p;
        for (; end - p >= 3; p += 3) {
            const auto first = uint8_t(p[0]);
            if (first <= 0xE0 || first >= 0xF0 || first == 0xED || !isContinuation(p[1]) || !isContinuation(p[2]))
                break;
        }
        if (p == letters) return p;
    }
}

}  // namespace

bool Valid(std::string_view text) {
    const char* end = text.data() + text.size();
    while (true) {
        text = {SkipPlain(text.data(), end), end};
        if (text.empty()) return true;
        const size_t before = text.size();
        if (Next(text) == BAD && text.size() + 1 == before) return false;
    }
}

std::string Repaired(std::string_view text) { return Valid(text) ? std::string(text) : Encode(Decode(text)); }

// Returns the number of bytes of the character that begins with this one; 0 if none does.
static size_t GetLength(unsigned first) {
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first < 0xE0) return 2;
    if (first >> 4 == 14) return 3;
    return first >= 0xF0 && first < 0xF5 ? 4 : 0;
}

char32_t Next(std::string_view& text) {
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(0);
    const size_t length = GetLength(first);
    char32_t character = length == 1 ? first : first & (0x7Fu >> length);
    bool good = length > 0;
    for (size_t i = 1; i < length; ++i) {
        good = good && byte(i) >> 6 == 2;
        character = character << 6 | (byte(i) & 63);
    }
    constexpr char32_t MIN_VALUES[] = {0, 0, 0x80, 0x800, 0x10000};
    good =
        good && character >= MIN_VALUES[length] && character <= 0x10FFFF && (character < 0xD800 || character > 0xDFFF);
    text.remove_prefix(good ? length : 1);
    return good ? character : BAD;
}

std::u32string Decode(std::string_view text) {
    std::u32string out;
    while (!text.empty()) out += Next(text);
    return out;
}

std::string Encode(char32_t c) {
    if (c > 0x10FFFF || (c >= 0xD800 && c <= 0xDFFF)) c = BAD;
    const auto more = [&](int shift) { return char(0x80 | (c >> shift & 63)); };
    if (c < 0x80) return {char(c)};
    if (c < 0x800) return {char(0xC0 | c >> 6), more(0)};
    if (c < 0x10000) return {char(0xE0 | c >> 12), more(6), more(0)};
    return {char(0xF0 | c >> 18), more(12), more(6), more(0)};
}

std::string Encode(std::u32string_view text) {
    std::string out;
    for (char32_t character : text) out += Encode(character);
    return out;
}

int Length(std::string_view text) {
    int length = 0;
    while (!text.empty()) length += Units(Next(text));
    return length;
}

int Weight(std::string_view text) {
    int weight = 0;
    while (!text.empty()) {
        const char32_t character = Next(text);
        weight += character < 128 ? 1 : 2 * Units(character);
    }
    return weight;
}

std::string Cut(std::string_view text, int length) {
    std::string_view rest = text;
    while (!rest.empty()) {
        std::string_view after = rest;
        if ((length -= Units(Next(after))) < 0) break;
        rest = after;
    }
    return std::string(text.substr(0, text.size() - rest.size()));
}

std::string Lower(std::string_view text) {
    std::string out(text);
    std::ranges::transform(out, out.begin(), LowerLetter);
    return out;
}

bool SameName(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, LowerLetter, LowerLetter); }

}  // namespace Utf
