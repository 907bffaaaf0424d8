#include "XwSetRedPoint.h"

#include "RedPointKind.h"
#include "Replies.h"
#include "XwSingleton.h"

static std::map<std::string, int, std::less<>> s_left;  // how many things the player has left behind, by name
static const Singletons::ResetAtLogin s_reset(XwSetRedPoint::m_setByServer, s_left);

static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>>& Tests() {
    static std::vector<std::pair<std::string_view, XwSetRedPoint::Test>> tests;
    return tests;
}

XwSetRedPoint::XwSetRedPoint(std::string_view button, Test countWaiting) { Tests().push_back({button, countWaiting}); }

int XwSetRedPoint::CountWaiting(std::string_view name) {
    int count = int(std::ranges::count(m_setByServer, name, [](int what) { return EnumName(RedPointKind(what)); }));
    for (const auto& [button, countWaiting] : Tests())
        if (button == name) count += countWaiting();
    return count;
}
bool XwSetRedPoint::IsOn(std::string_view name) {
    const int waiting = CountWaiting(name);
    const auto left = s_left.find(name);
    if (left == s_left.end()) return waiting > 0;
    left->second = std::min(left->second, waiting);
    return waiting > left->second;
}
void XwSetRedPoint::OnOpened(std::string_view name) { s_left.insert_or_assign(std::string(name), CountWaiting(name)); }

REPLIES(redPoints) {
    OnNextDay([] { s_left.clear(); });  // there may be the same number of other things
}

bool FromText(const std::string& text, RedPointName& value) {
    static const EnumNames kinds = ReadEnumNames(EnumList(RedPointKind()));
    value.name = text;
    return text.empty() || std::ranges::count(Tests(), text, [](const auto& test) { return test.first; }) > 0 ||
           std::ranges::count(kinds, text, &EnumNames::value_type::second) > 0;
}
