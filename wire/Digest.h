// Digests and the few old ciphers that files and peers ask for. Bytes are std::string.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Digest {

std::string Md5(std::string_view bytes);  // 32 lower-case hexadecimal digits

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // none when it isn't Base64

// DES in cipher-block chaining with PKCS #7 padding; the key of 8 bytes is also the first block. None for another key
// length, and for bytes that were not encrypted with this key.
std::optional<std::string> EncryptDes(std::string_view bytes, std::string_view key);
std::optional<std::string> DecryptDes(std::string_view bytes, std::string_view key);

}  // namespace Digest
