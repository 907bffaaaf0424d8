#include "XwStringUtils.h"

#include "Texts.h"

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsDigitOrLetter(char c) { return IsDigit(c) || IsLetter(c); }

}  // namespace

bool XwStringUtils::IsNumeric(std::string_view text) { return !text.empty() && std::ranges::all_of(text, IsDigit); }
bool XwStringUtils::IsPositiveInt(std::string_view text) { return IsNumeric(text) && text[0] != '0'; }
bool XwStringUtils::IsQQ(std::string_view text) { return text.size() >= 5 && IsPositiveInt(text); }
bool XwStringUtils::IsNumericAndEn(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, IsDigitOrLetter);
}

// Whether the text contains something like a@b-c.de.
bool XwStringUtils::IsEmail(std::string_view text) {
    if (text.size() < 6) return false;
    for (size_t at = text.find('@', 1); at != text.npos; at = text.find('@', at + 1)) {
        if (!IsDigitOrLetter(text[at - 1])) continue;
        for (size_t i = at + 1; i < text.size(); ++i) {
            if (IsDigitOrLetter(text[i])) continue;
            if (!IsDigitOrLetter(text[i - 1]) || (text[i] != '.' && text[i] != '-')) break;
            if (text[i] == '.' && i + 2 < text.size() && IsLetter(text[i + 1]) && IsLetter(text[i + 2])) return true;
        }
    }
    return false;
}

double XwStringUtils::GetRealCurrencyVal(double srcVal) {
    const double factor = std::strtod(Text("MONEY_TYPE_FACTOR").c_str(), nullptr);
    return std::nearbyint(factor * srcVal * 100) / 100;
}

std::string XwStringUtils::CentReplaceToUsd(std::string text) {
    for (size_t at = 0; (at = text.find("Cent", at)) != text.npos;) text.replace(at, 4, "USD");
    return text;
}
