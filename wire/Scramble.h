// Config files lie scrambled on the disk, so that nobody edits them by accident. It protects nothing.
// The packer of tools/pack reads both words from here.
#pragma once
#include <string_view>

inline constexpr std::string_view TABLE_SCRAMBLE = "softgrassbell";  // protobuf tables and maps; 13 letters
inline constexpr std::string_view TEXT_SCRAMBLE = "drip-drop-cave";  // XML tables and dialogue scripts; 14 letters

// Scrambles the bytes in place, and a second time undoes it.
template <class Bytes>
void Scramble(Bytes& bytes, std::string_view word) {
    for (size_t i = 0; i < bytes.size(); ++i) bytes[i] ^= word[i % word.size()];
}
