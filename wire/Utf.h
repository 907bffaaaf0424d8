// Help with UTF-8. A broken sequence counts as one U+FFFD for each bad byte.
#pragma once
#include <string>
#include <string_view>

namespace Utf {

bool Valid(std::string_view text);
std::string Repaired(std::string_view text);
char32_t Next(std::string_view& text);  // takes the first character off; text must not be empty
std::u32string Decode(std::string_view text);
std::string Encode(char32_t character);
std::string Encode(std::u32string_view text);

int Length(std::string_view text);  // in 16-bit units: a character beyond U+FFFF counts 2
int Weight(std::string_view text);  // what the game's length limits count: codes below 128 weigh 1, other units 2
std::string Cut(std::string_view text, int length);  // at most so many 16-bit units, never half a character

std::string Lower(std::string_view text);  // ASCII letters only: how asset names are compared
bool SameName(std::string_view a, std::string_view b);

}  // namespace Utf
