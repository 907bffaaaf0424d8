// Digests, and the old ciphers that some files and servers require. Bytes are passed as std::string.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Digest {

std::string Md5(std::string_view bytes);  // 32 lower-case hexadecimal digits

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // nullopt if it isn't Base64

// DES-CBC with PKCS #7 padding. The key has 8 bytes and is also the initialization vector. Returns nullopt if the key
// has another length, or if the bytes weren't encrypted with it.
std::optional<std::string> EncryptDes(std::string_view bytes, std::string_view key);
std::optional<std::string> DecryptDes(std::string_view bytes, std::string_view key);

}  // namespace Digest
