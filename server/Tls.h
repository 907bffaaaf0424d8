// What leaves this machine is encrypted. No authority vouches for the server: it makes its own certificate, and clients
// remember the key of whom they have met.
#pragma once
#include <memory>
#include <string>

struct ssl_st;
struct ssl_ctx_st;

class Tls {
public:
    explicit Tls(const std::string& keyFile);            // keeps the key between runs; none: for this run alone
    const std::string& GetKey() const { return m_key; }  // what clients remember: "sha256//..."
    std::unique_ptr<ssl_st, void (*)(ssl_st*)> Open(int socket) const;

private:
    std::shared_ptr<ssl_ctx_st> m_context;
    std::string m_key;
};
