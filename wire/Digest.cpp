/*
 * Turns byte strings into MD5 digests, Base64 text and DES-CBC ciphertext, with Nettle doing the
 * arithmetic. The functions share no state: each call sets up what it needs and returns a new
 * string. Both DES functions check the key length before they build a Des, because Des reads eight
 * bytes without looking at the size.
 */
#include "Digest.h"

#include <nettle/base64.h>
#include <nettle/cbc.h>
#include <nettle/des.h>
#include <nettle/md5.h>

namespace Digest {
namespace {

const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }
uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }

// Key schedule and running CBC block for one message. Nettle overwrites the block while it works,
// so a second message needs a new Des.
struct Des {
    des_ctx key{};
    uint8_t block[DES_BLOCK_SIZE];
    explicit Des(std::string_view word) {
        des_set_key(&key, Bytes(word));  // the warning about weak keys doesn't matter here
        std::memcpy(block, word.data(), sizeof block);
    }
};

}  // namespace

std::string Md5(std::string_view bytes) {
    md5_ctx context;
    uint8_t digest[MD5_DIGEST_SIZE];
    md5_init(&context);
    md5_update(&context, bytes.size(), Bytes(bytes));
    md5_digest(&context, sizeof digest, digest);
    std::string out;
    for (uint8_t byte : digest) {
        out += "0123456789abcdef"[byte >> 4];
        out += "0123456789abcdef"[byte & 15];
    }
    return out;
}

std::string ToBase64(std::string_view bytes) {
    std::string out(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
    base64_encode_raw(out.data(), bytes.size(), Bytes(bytes));
    return out;
}

std::optional<std::string> FromBase64(std::string_view text) {
    base64_decode_ctx context;
    base64_decode_init(&context);
    std::string out(BASE64_DECODE_LENGTH(text.size()), '\0');
    size_t length = out.size();
    if (!base64_decode_update(&context, &length, Bytes(out), text.size(), text.data())) return {};
    if (!base64_decode_final(&context)) return {};
    // The first size was an upper bound; length now holds the number of bytes really written.
    out.resize(length);
    return out;
}

std::optional<std::string> EncryptDes(std::string_view bytes, std::string_view key) {
    if (key.size() != DES_KEY_SIZE) return {};
    Des des(key);
    // From 1 to 8, never 0: 5 bytes get three bytes of value 3, and 8 bytes get a whole block of
    // eights. So the last byte always tells DecryptDes how much to remove.
    const size_t padding = DES_BLOCK_SIZE - bytes.size() % DES_BLOCK_SIZE;
    std::string out(bytes);
    out.append(padding, char(padding));
    cbc_encrypt(&des.key, reinterpret_cast<nettle_cipher_func*>(des_encrypt), DES_BLOCK_SIZE, des.block, out.size(),
                Bytes(out), Bytes(out));
    return out;
}

std::optional<std::string> DecryptDes(std::string_view bytes, std::string_view key) {
    if (key.size() != DES_KEY_SIZE || bytes.empty() || bytes.size() % DES_BLOCK_SIZE) return {};
    Des des(key);
    std::string out(bytes.size(), '\0');
    cbc_decrypt(&des.key, reinterpret_cast<nettle_cipher_func*>(des_decrypt), DES_BLOCK_SIZE, des.block, out.size(),
                Bytes(out), Bytes(bytes));
    const size_t padding = static_cast<unsigned char>(out.back());
    if (padding == 0 || padding > DES_BLOCK_SIZE) return {};
    // The left side is the length up to the last byte that differs from the padding. A block that
    // ends in 1 3 3 gives 6 > 8 - 3 and is rejected. If no byte differs, npos + 1 wraps to 0.
    if (out.find_last_not_of(char(padding)) + 1 > out.size() - padding) return {};
    out.erase(out.size() - padding);
    return out;
}

}  // namespace Digest
