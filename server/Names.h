// What players call themselves, their guilds and their rooms.
#pragma once
#include "Utf.h"

constexpr int WIDEST_NAME = 16;  // of a player; see Utf::Weight

inline bool IsName(std::string_view name, int widest = WIDEST_NAME) {
    return !name.empty() && Utf::Valid(name) && Utf::Weight(name) <= widest;
}
