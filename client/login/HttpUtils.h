// HTTP requests outside the game's protocol, and the encoding of URLs.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

class HttpUtils {
public:
    // The callback receives the reply's body, which is empty after a failure.
    static void Post(const std::string& url, std::string buffer, std::function<void(const std::string&)> callback = {});

    static std::string UrlEncode(std::string_view text);
    static std::string UrlDecode(std::string_view text);
    static std::string Urlencode(const std::map<std::string, std::string>& values);  // "a=1&b=2"
    static std::map<std::string, std::string> Urldecord(std::string_view query);
};
