/*
 * Fills the placeholders of a pattern and writes numbers from their decimal digits. FormatValues
 * copies plain text and hands the value and style of each valid placeholder to Write. Write turns
 * a number into a Decimal, rounds or cuts it as the style asks, and lets Decimal::Text lay out the
 * digits. Text values ignore the style.
 */
#include "Format.h"

#include <charconv>
#include <cstdio>

namespace {

// A number as decimal digits without leading zeros: 0.<digits> * 10^point. There are no digits for 0.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    Decimal(uint64_t value, bool negative) : negative(negative) {
        if (value) {
            digits = std::to_string(value);
            point = int(digits.size());
        }
    }
    // With precision 7, 12.5 is printed as 1.250000e+01, which gives the digits 125 and the point
    // 1 + 1 = 2. Write must handle NaN and infinity first, since their text has no exponent to
    // find.
    Decimal(double value, int precision) : negative(value < 0) {
        char text[40];  // d.ddde+xx
        std::snprintf(text, sizeof text, "%.*e", precision - 1, std::fabs(value));
        const char* const exponent = std::strchr(text, 'e');
        for (const char* c = text; c < exponent; ++c)
            if (*c >= '0' && *c <= '9') digits += *c;
        point = std::atoi(exponent + 1) + 1;
        Trim();
    }
    void Trim() {
        // If all digits are zeros, npos + 1 is 0 and everything is erased, which is the form for
        // 0.
        digits.erase(digits.find_last_not_of('0') + 1);
        if (digits.empty()) point = 0;
    }
    // Rounds the decimal digits, so that 0.285 gives 0.29.
    void Round(int decimals) {
        // The number of digits that stay. It is negative if even the first digit lies beyond the
        // rounding place, as for 0.05 without decimals; the result is then 0.
        const int keep = point + decimals;
        if (keep >= int(digits.size())) return;
        const bool up = keep >= 0 && digits[size_t(keep)] >= '5';
        digits.resize(size_t(std::max(keep, 0)));
        // Carries through nines: 9.96 with one decimal keeps 99, which becomes 00, then 100 with
        // the point moved from 1 to 2, so 10.
        if (up) {
            int i = keep - 1;
            while (i >= 0 && digits[size_t(i)] == '9') digits[size_t(i--)] = '0';
            if (i >= 0) ++digits[size_t(i)];
            else {
                digits.insert(0, 1, '1');
                ++point;
            }
        }
        Trim();
    }
    // With leastWhole 0, the zero before the dot is left out: 0.5 gives ".5" for "#.#", but "0.5"
    // for "0.#".
    std::string Text(int leastWhole, int leastDecimals) const {
        std::string whole = point > 0 ? digits.substr(0, size_t(point)) : "";
        if (point > int(digits.size())) whole.append(size_t(point) - digits.size(), '0');
        std::string rest(size_t(std::max(-point, 0)), '0');
        if (point < int(digits.size())) rest += digits.substr(size_t(std::max(point, 0)));
        // Style D can remove all digits of a number like 0.005 while the point is still below 0;
        // its zeros must not appear as decimals.
        if (digits.empty()) rest.clear();
        if (int(whole.size()) < leastWhole) whole.insert(0, size_t(leastWhole) - whole.size(), '0');
        if (int(rest.size()) < leastDecimals) rest.append(size_t(leastDecimals) - rest.size(), '0');
        // A number that was rounded or cut to 0 loses its minus sign.
        return (negative && !digits.empty() ? "-" : "") + whole + (rest.empty() ? "" : "." + rest);
    }
};

constexpr int MAX_DIGITS = 99;

// The number after a letter, as in D2 and D02.
int Count(std::string_view text, int fallback) {
    // from_chars leaves this unchanged if no number follows, so a bare D or F gets the fallback.
    int count = fallback;
    std::from_chars(text.data(), text.data() + text.size(), count);
    return std::clamp(count, 0, MAX_DIGITS);
}

template <class T>
std::string Write(T value, std::string_view style) {
    constexpr bool broken = std::is_floating_point_v<T>;
    if constexpr (broken) {
        if (std::isnan(value)) return "NaN";
        if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    }
    Decimal number = [&] {
        // More digits would show the error of the binary form: 0.1f has to give 0.1, not
        // 0.100000001490116.
        if constexpr (broken) return Decimal(double(value), std::is_same_v<T, float> ? 7 : 15);
        else return Decimal(value < T(0) ? 0 - uint64_t(value) : uint64_t(value), value < T(0));
    }();
    const char kind = style.empty() ? 0 : style[0];
    if (kind == 'D' || kind == 'd') {
        // Cuts the decimals without rounding, so 2.9 gives 2.
        if (number.point < int(number.digits.size())) number.digits.resize(size_t(std::max(number.point, 0)));
        return number.Text(std::max(Count(style.substr(1), 1), 1), 0);
    }
    if (kind == 'F' || kind == 'f') {
        const int decimals = Count(style.substr(1), 2);
        number.Round(decimals);
        return number.Text(1, decimals);
    }
    if (kind == '#' || kind == '0') {
        const size_t dot = std::min(style.find('.'), style.size());
        const std::string_view whole = style.substr(0, dot), rest = style.substr(std::min(dot + 1, style.size()));
        // Each # or 0 after the dot allows a decimal, but only a 0 demands one: "#0.##" turns
        // 3.456 into 3.46 and leaves 3 as 3.
        number.Round(int(std::ranges::count_if(rest, [](char c) { return c == '#' || c == '0'; })));
        return number.Text(int(std::ranges::count(whole, '0')), int(std::ranges::count(rest, '0')));
    }
    return number.Text(1, 0);
}
std::string Write(std::string_view value, std::string_view) { return std::string(value); }

}  // namespace

std::string FormatValues(std::string_view pattern, std::initializer_list<FormatValue> values) {
    std::string out;
    while (!pattern.empty()) {
        const size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
        out += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty()) break;
        // Comes before the placeholders, so that {{0}} gives {0}.
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            out += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        // {index} or {index:style}. Any other brace is copied.
        const size_t end = pattern.find('}');
        const std::string_view inside = pattern[0] == '{' && end != pattern.npos ? pattern.substr(1, end - 1) : "";
        const size_t colon = std::min(inside.find(':'), inside.size());
        size_t index = 0;
        const auto number = std::from_chars(inside.data(), inside.data() + colon, index);
        // The number must fill all the space up to the colon. Otherwise only the brace is copied
        // and the search goes on right behind it, so the {0} in "{a{0}" is still replaced.
        if (number.ec != std::errc() || number.ptr != inside.data() + colon || index >= values.size()) {
            out += pattern[0];
            pattern.remove_prefix(1);
            continue;
        }
        const std::string_view style = inside.substr(std::min(colon + 1, inside.size()));
        out += std::visit([&](auto value) { return Write(value, style); }, values.begin()[index]);
        pattern.remove_prefix(end + 1);
    }
    return out;
}
