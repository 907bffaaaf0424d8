// What the login request carries of the host's account: each channel's own login service reads it, so each has a form
// of its own.
#pragma once
#include <optional>
#include <string>

// None: the platform is no such channel. An empty text belongs to channels without a form.
std::optional<std::string> ChannelLoginExt(const std::string& platform, const std::string& account,
                                           const std::string& password);
