#include "HttpUtils.h"

#include "HttpMgr.h"
#include "Transfer.h"
#include "Type.h"

void HttpUtils::Post(const std::string& url, std::string buffer, std::function<void(const std::string&)> callback) {
    HttpMgr::HttpRequest(
        url,
        [callback = std::move(callback)](const Transfer& transfer) {
            if (callback) callback(transfer.HasFailed() ? "" : transfer.Body());
        },
        std::move(buffer), false);
}

static int HexValue(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    const char lower = char(c | 32);
    return lower >= 'a' && lower <= 'f' ? lower - 'a' + 10 : -1;
}

std::string HttpUtils::UrlEncode(std::string_view text) {
    constexpr std::string_view HEX = "0123456789ABCDEF", PLAIN = "-._";
    std::string out;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        const char lower = char(c | 32);
        if (c == ' ') out += '+';
        else if ((c >= '0' && c <= '9') || (lower >= 'a' && lower <= 'z' && byte < 128) || PLAIN.find(c) != PLAIN.npos)
            out += c;
        else out += {'%', HEX[byte >> 4], HEX[byte & 15]};
    }
    return out;
}

std::string HttpUtils::UrlDecode(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); ++i) {
        const int high = i + 2 < text.size() ? HexValue(text[i + 1]) : -1, low = high < 0 ? -1 : HexValue(text[i + 2]);
        if (text[i] == '%' && low >= 0) {
            out += char(high << 4 | low);
            i += 2;
        } else out += text[i] == '+' ? ' ' : text[i];
    }
    return out;
}

std::string HttpUtils::Urlencode(const std::map<std::string, std::string>& values) {
    std::string out;
    for (const auto& [key, value] : values) out += (out.empty() ? "" : "&") + UrlEncode(key) + "=" + UrlEncode(value);
    return out;
}

// The text is decoded before it is split, so an escaped & or = inside a value splits it, too.
std::map<std::string, std::string> HttpUtils::Urldecord(std::string_view query) {
    std::map<std::string, std::string> values;
    for (const std::string& pair : SplitText(UrlDecode(query), "&"))
        if (const auto parts = SplitText(pair, "="); parts.size() > 1) values[parts[0]] = parts[1];
    return values;
}
