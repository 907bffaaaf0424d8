// Rules for the names of players, guilds and rooms.
#pragma once
#include "Limits.h"
#include "Utf.h"

// Whether a text has no invisible letters, and no spaces at its ends or in a row. Otherwise two different names could
// look the same.
inline bool IsSeen(std::string_view text) {
    constexpr std::pair<char32_t, char32_t> UNSEEN[] = {
        {0, 0x1F},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},    {0x61C, 0x61C},
        {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},  {0x2028, 0x202F},
        {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},  {0xFE00, 0xFE0F},
        {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0xE0000, 0xE0FFF}};
    if (text.starts_with(' ') || text.ends_with(' ') || text.find("  ") != text.npos) return false;
    if (text.find_first_of("[]") != text.npos) return false;  // labels read them as colour tags
    return std::ranges::none_of(Utf::Decode(text), [&](char32_t letter) {
        return std::ranges::any_of(UNSEEN,
                                   [&](const auto& range) { return letter >= range.first && letter <= range.second; });
    });
}

// Whether a message to other players is a single line of at most this many letters, as in the client's input fields.
// Otherwise it could fill their screens.
inline bool IsLine(std::string_view text, int longest) {
    return Utf::Length(text) <= longest &&
           std::ranges::none_of(text, [](char letter) { return uint8_t(letter) < ' ' || letter == 0x7F; });
}

inline bool IsName(std::string_view name, int widest = Limits::NAME) {
    return !name.empty() && Utf::Valid(name) && Utf::Weight(name) <= widest && IsSeen(name);
}
