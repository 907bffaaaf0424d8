#include "XwStringUtils.h"

#include "Texts.h"

double XwStringUtils::GetRealCurrencyVal(double srcVal) {
    const double factor = std::strtod(Text("MONEY_TYPE_FACTOR").c_str(), nullptr);
    return std::nearbyint(factor * srcVal * 100) / 100;
}

std::string XwStringUtils::CentReplaceToUsd(std::string text) {
    for (size_t at = 0; (at = text.find("Cent", at)) != text.npos;) text.replace(at, 4, "USD");
    return text;
}
