// Functions for UTF-8. Each invalid byte is read as U+FFFD.
#pragma once
#include <string>
#include <string_view>

namespace Utf {

bool Valid(std::string_view text);
std::string Repaired(std::string_view text);
char32_t Next(std::string_view& text);  // removes and returns the first character; text must not be empty
std::u32string Decode(std::string_view text);
std::string Encode(char32_t character);
std::string Encode(std::u32string_view text);

int Length(std::string_view text);  // in UTF-16 units: characters beyond U+FFFF count 2
int Weight(std::string_view text);  // length for the game's limits: ASCII counts 1, every other UTF-16 unit 2
std::string Cut(std::string_view text, int length);  // truncates to UTF-16 units without splitting a character

std::string Lower(std::string_view text);  // only ASCII letters; for comparing asset names
bool SameName(std::string_view a, std::string_view b);

}  // namespace Utf
