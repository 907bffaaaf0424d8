#include "Tls.h"

#include <fcntl.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509.h>

#include "Log.h"

namespace {

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

Key LoadKey(const std::string& path) {
    const File file(path.empty() ? nullptr : std::fopen(path.c_str(), "r"), &std::fclose);
    return {file ? PEM_read_PrivateKey(file.get(), nullptr, nullptr, nullptr) : nullptr, &EVP_PKEY_free};
}
Key MakeKey(const std::string& path) {
    Key key(EVP_EC_gen("P-256"), &EVP_PKEY_free);
    if (!key || path.empty()) return key;
    // Never writes through a symbolic link.
    constexpr int OPEN_FLAGS = O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC | O_NOFOLLOW;
    const int handle = open(path.c_str(), OPEN_FLAGS, 0600);  // readable only for the owner
    const File file(handle < 0 ? nullptr : fdopen(handle, "w"), &std::fclose);
    if (!file || !PEM_write_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr))
        Log::Warning("can't write " + path + ": after the next start, friends will need a new command");
    return key;
}

std::string GetFingerprint(EVP_PKEY* key) {
    unsigned char* bytes = nullptr;
    const int length = i2d_PUBKEY(key, &bytes);
    unsigned char digest[EVP_MAX_MD_SIZE], text[2 * EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes, size_t(std::max(0, length)), digest, &size, EVP_sha256(), nullptr);
    OPENSSL_free(bytes);
    return "sha256//" + std::string(reinterpret_cast<char*>(text), size_t(EVP_EncodeBlock(text, digest, int(size))));
}

}  // namespace

Tls::Tls(const std::string& keyFile) : m_context(SSL_CTX_new(TLS_server_method()), &SSL_CTX_free) {
    constexpr long TEN_YEARS = 10L * 365 * 24 * 3600;
    Key key = LoadKey(keyFile);
    if (!key) key = MakeKey(keyFile);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), &X509_free);
    if (!m_context || !key || !certificate) throw std::runtime_error("can't create a key for encrypted connections");
    X509_set_version(certificate.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), TEN_YEARS);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    SSL_CTX_set_min_proto_version(m_context.get(), TLS1_2_VERSION);
    if (SSL_CTX_use_certificate(m_context.get(), certificate.get()) != 1 ||
        SSL_CTX_use_PrivateKey(m_context.get(), key.get()) != 1)
        throw std::runtime_error("can't use the key for encrypted connections");
    m_key = GetFingerprint(key.get());
}

std::unique_ptr<ssl_st, void (*)(ssl_st*)> Tls::Open(int socket) const {
    std::unique_ptr<SSL, void (*)(SSL*)> connection(SSL_new(m_context.get()), &SSL_free);
    fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);  // the caller waits with poll
    if (connection) SSL_set_fd(connection.get(), socket);
    return connection;
}
