// Prices in money.
#pragma once
#include <string>

class XwStringUtils {
public:
    static double GetRealCurrencyVal(double srcVal);  // a price in money, with 2 decimals
    static std::string CentReplaceToUsd(std::string text);
};
