// The eighteen elements in the order of their ids: a name for readers of this code, and the colour
// of badges.
#pragma once
#include "Paint.h"

struct Element {
    const char* name;
    uint32_t rgb;
};
// clang-format off
inline constexpr Element Elements[] = {
    {"plain", 0xC9A27A}, {"fist", 0xC65A3E}, {"wind", 0x9CB7E8}, {"venom", 0x9A5BB0}, {"soil", 0xB98A4E}, {"stone", 0x8C7B6B},
    {"thread", 0x9DB23C}, {"shade", 0x6B5A93}, {"iron", 0x8FA3B0}, {"fire", 0xE9743B}, {"water", 0x4F9FD6}, {"leaf", 0x4FB85C},
    {"spark", 0xF0C43A}, {"dream", 0xE88AB5}, {"frost", 0x8FD8E8}, {"scale", 0x3F8F8A}, {"night", 0x3C3A5E}, {"glow", 0xF6D0C8},
};
// clang-format on
