#include "XwSetRedPoint.h"

#include "XwSingleton.h"

static const Singletons::ResetAtLogin s_reset(XwSetRedPoint::m_setByServer);

static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>>& Tests() {
    static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>> tests;
    return tests;
}

XwSetRedPoint::XwSetRedPoint(std::string_view button, Test waits) { Tests().push_back({button, waits}); }

bool XwSetRedPoint::IsOn(std::string_view button) {
    return std::ranges::any_of(Tests(), [&](const auto& test) { return test.first == button && test.second(); });
}
