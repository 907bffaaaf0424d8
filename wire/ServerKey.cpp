#include "ServerKey.h"

#include "Digest.h"

std::string ShortenServerKey(const std::string& key) {
    constexpr std::string_view PREFIX = "sha256//";
    constexpr size_t KEY = 52, HASH = 32;
    // Only characters that shells and chat programs leave alone, in one case, and none that look alike.
    constexpr std::string_view CHARACTERS = "23456789abcdefghijkmnpqrstuvwxyz";
    // 100 bits. With 16 characters (80 bits), a large cluster could find another key that has the same ones.
    constexpr size_t LENGTH = 20;
    if (key.size() != KEY || !key.starts_with(PREFIX)) return "";
    const auto hash = Digest::FromBase64(key.substr(PREFIX.size()));
    if (!hash || hash->size() != HASH) return "";
    std::string shortened;
    for (const char byte : hash->substr(0, LENGTH)) shortened += CHARACTERS[uint8_t(byte) % CHARACTERS.size()];
    return shortened;
}
