// Secrets of accounts. Passwords are kept salted and hashed, never as they are.
#pragma once
#include <string>
#include <string_view>

std::string NewSecret();  // 32 hexadecimal digits that nobody can guess
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, std::string_view hash);
