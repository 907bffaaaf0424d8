// Formats texts, both in code and from the text table: Format("({0}/{1:D2})", count, limit).
//
// {0} to {4} are replaced by the arguments, in any order and any number of times. {0:D2}, {0:d3} and {0:D02} pad whole
// numbers with zeros. {0:f2} sets the number of decimals, {0:#.#} and {0:#0.##} its maximum. {{ and }} are braces. Any
// other brace, and a placeholder without an argument, stays as it is.
#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

using FormatValue = std::variant<int64_t, uint64_t, float, double, std::string_view>;

std::string FormatValues(std::string_view pattern, std::initializer_list<FormatValue> values);

template <class T>
FormatValue ToFormatValue(const T& value) {
    static_assert(!std::is_same_v<T, bool> && !std::is_same_v<T, char>,
                  "convert bools and chars to numbers or texts first");
    if constexpr (std::is_enum_v<T>) return int64_t(value);
    else if constexpr (std::signed_integral<T>) return int64_t(value);
    else if constexpr (std::unsigned_integral<T>) return uint64_t(value);
    else if constexpr (std::floating_point<T>) return value;
    else if constexpr (std::convertible_to<T, int64_t>) return int64_t(value);  // ids
    else return std::string_view(value);
}

template <class... A>
std::string Format(std::string_view pattern, const A&... arguments) {
    return FormatValues(pattern, {ToFormatValue(arguments)...});
}

// Formats a number like {0}. Floats have at most 7 digits, and no zeros at the end.
template <class T>
std::string ToText(const T& value) {
    return Format("{0}", value);
}
