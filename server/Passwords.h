// Secrets and passwords of accounts. Passwords are stored as salted hashes only, in Base64.
#pragma once
#include <string>
#include <string_view>

std::string NewSecret();  // 32 random hexadecimal digits
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, std::string_view hash);
