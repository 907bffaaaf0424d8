#include "XwSetRedPoint.h"

#include "RedPointKind.h"
#include "XwSingleton.h"

static const Singletons::ResetAtLogin s_reset(XwSetRedPoint::m_setByServer);

static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>>& Tests() {
    static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>> tests;
    return tests;
}

XwSetRedPoint::XwSetRedPoint(std::string_view button, Test waits) { Tests().push_back({button, waits}); }

bool XwSetRedPoint::IsOn(std::string_view name) {
    return std::ranges::any_of(Tests(), [&](const auto& test) { return test.first == name && test.second(); }) ||
           std::ranges::any_of(m_setByServer, [&](int what) { return name == EnumName(RedPointKind(what)); });
}

bool FromText(const std::string& text, RedPointName& value) {
    static const EnumNames kinds = ReadEnumNames(EnumList(RedPointKind()));
    value.name = text;
    return text.empty() || std::ranges::count(Tests(), text, [](const auto& test) { return test.first; }) > 0 ||
           std::ranges::count(kinds, text, &EnumNames::value_type::second) > 0;
}
