#include "Passwords.h"

#include <nettle/memops.h>
#include <nettle/pbkdf2.h>

#include <random>

#include "Digest.h"

namespace {

constexpr size_t SALT = 32;  // length; the salt precedes the hash
constexpr unsigned ROUNDS = 100'000;

std::string Hash(std::string_view password, std::string_view salt) {
    std::string hash(32, 0);
    nettle_pbkdf2_hmac_sha256(password.size(), reinterpret_cast<const uint8_t*>(password.data()), ROUNDS, salt.size(),
                              reinterpret_cast<const uint8_t*>(salt.data()), hash.size(),
                              reinterpret_cast<uint8_t*>(hash.data()));
    return std::string(salt) + hash;
}

}  // namespace

std::string NewSecret() {
    std::random_device random;
    std::string secret;
    for (int i = 0; i < 4; ++i) {
        char digits[9];
        std::snprintf(digits, sizeof digits, "%08x", random());
        secret += digits;
    }
    return secret;
}

std::string HashPassword(std::string_view password) { return Digest::ToBase64(Hash(password, NewSecret())); }

bool IsPassword(std::string_view password, std::string_view text) {
    const std::string hash = Digest::FromBase64(text).value_or("");
    const std::string tried = Hash(password, hash.substr(0, SALT));
    return tried.size() == hash.size() && nettle_memeql_sec(tried.data(), hash.data(), hash.size());
}
