// Formats the host's account for the login request. Each channel has a format of its own, because its own login service
// reads it.
#pragma once
#include <optional>
#include <string>

// Returns nothing if the platform isn't one of these channels, and an empty text for channels that send no account.
std::optional<std::string> ChannelLoginExt(const std::string& platform, const std::string& account,
                                           const std::string& password);
