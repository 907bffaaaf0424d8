// What players call themselves, their guilds and their rooms.
#pragma once
#include "Limits.h"
#include "Utf.h"

// Each letter of a name is seen: without that, two that differ would look the same.
inline bool IsSeen(std::string_view text) {
    constexpr std::pair<char32_t, char32_t> UNSEEN[] = {
        {0, 0x1F},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},    {0x61C, 0x61C},
        {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},  {0x2028, 0x202F},
        {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},  {0xFE00, 0xFE0F},
        {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0xE0000, 0xE0FFF}};
    if (text.starts_with(' ') || text.ends_with(' ') || text.find("  ") != text.npos) return false;
    if (text.find_first_of("[]") != text.npos) return false;  // colours, for labels
    return std::ranges::none_of(Utf::Decode(text), [&](char32_t letter) {
        return std::ranges::any_of(UNSEEN,
                                   [&](const auto& range) { return letter >= range.first && letter <= range.second; });
    });
}

// What is said to others fills one line, as in the fields that it is typed into: no more of their screens.
inline bool IsLine(std::string_view text, int longest) {
    return Utf::Length(text) <= longest &&
           std::ranges::none_of(text, [](char letter) { return uint8_t(letter) < ' ' || letter == 0x7F; });
}

inline bool IsName(std::string_view name, int widest = Limits::NAME) {
    return !name.empty() && Utf::Valid(name) && Utf::Weight(name) <= widest && IsSeen(name);
}
