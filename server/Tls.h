// Encryption of connections with other machines. The server signs its own certificate; clients remember its key and
// check it from then on.
#pragma once
#include <memory>
#include <string>

struct ssl_st;
struct ssl_ctx_st;

class Tls {
public:
    explicit Tls(const std::string& keyFile);            // stores the key; empty: a new key for each run
    const std::string& GetKey() const { return m_key; }  // see ServerKey.h
    std::unique_ptr<ssl_st, void (*)(ssl_st*)> Open(int socket) const;

private:
    std::shared_ptr<ssl_ctx_st> m_context;
    std::string m_key;
};
