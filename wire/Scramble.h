// Config files and messages are scrambled, so that they aren't read or edited by accident. This is no protection.
// tools/pack reads both words from this file.
#pragma once
#include <string_view>

inline constexpr std::string_view TABLE_SCRAMBLE = "softgrassbell";  // protobuf tables and maps; 13 letters
inline constexpr std::string_view TEXT_SCRAMBLE = "drip-drop-cave";  // XML tables and dialogue scripts; 14 letters

// Scrambles the bytes in place. A second call with the same word restores them.
template <class Bytes>
void Scramble(Bytes& bytes, std::string_view word) {
    if (word.empty()) return;
    size_t at = 0;
    for (auto& byte : bytes) {
        byte ^= word[at];
        if (++at == word.size()) at = 0;
    }
}
