// Config files and messages are scrambled, so that nobody edits or reads them by accident. It protects nothing.
// The packer of tools/pack reads both words from here.
#pragma once
#include <string_view>

inline constexpr std::string_view TABLE_SCRAMBLE = "softgrassbell";  // protobuf tables and maps; 13 letters
inline constexpr std::string_view TEXT_SCRAMBLE = "drip-drop-cave";  // XML tables and dialogue scripts; 14 letters

// Scrambles the bytes in place, and a second time undoes it.
template <class Bytes>
void Scramble(Bytes& bytes, std::string_view word) {
    if (word.empty()) return;
    size_t at = 0;
    for (auto& byte : bytes) {
        byte ^= word[at];
        if (++at == word.size()) at = 0;
    }
}
