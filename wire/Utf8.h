// Texts are UTF-8 everywhere; what comes from outside may not be.
#pragma once
#include <string>
#include <string_view>

namespace Utf8 {

bool Valid(std::string_view text);
// Each invalid sequence becomes U+FFFD.
std::string Repaired(std::string_view text);

}  // namespace Utf8
