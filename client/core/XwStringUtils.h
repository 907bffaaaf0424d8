// Checks of texts that players type, and conversions of prices.
#pragma once
#include <string>
#include <string_view>

class XwStringUtils {
public:
    static bool IsNumeric(std::string_view text);      // digits only
    static bool IsPositiveInt(std::string_view text);  // digits that don't start with 0
    static bool IsNumericAndEn(std::string_view text);
    static bool IsQQ(std::string_view text);  // a number of 5 digits or more
    static bool IsEmail(std::string_view text);

    static double GetRealCurrencyVal(double srcVal);  // price in the player's currency, with 2 decimals
    static std::string CentReplaceToUsd(std::string text);
};
