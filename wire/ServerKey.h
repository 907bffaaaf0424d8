// The key by which clients recognise a friend's server: "sha256//" and the hash of its public key in Base64.
#pragma once
#include <string>

// The end of the command that `./play --host` shows. A friend's client uses only the server that has this key:
//     ./play --login https://192.168.1.5:9501/key/h7mq3w9xk2vt5cbd8gna
// Returns "" if `key` isn't a valid key.
std::string ShortenServerKey(const std::string& key);
