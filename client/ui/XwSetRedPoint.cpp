#include "XwSetRedPoint.h"

#include "RedPointKind.h"
#include "Replies.h"
#include "XwSingleton.h"

static std::map<std::string, int> s_left;  // how many things the player has seen and left behind, by name
static const Singletons::ResetAtLogin s_reset(XwSetRedPoint::m_setByServer, s_left);

namespace {

struct Condition {
    std::string_view button;
    XwSetRedPoint::Test countWaiting;
    XwSetRedPoint::Until until;
};
std::vector<Condition>& Conditions() {
    static std::vector<Condition> conditions;
    return conditions;
}

int Count(std::string_view name, XwSetRedPoint::Until until) {
    int count = 0;
    for (const Condition& condition : Conditions())
        if (condition.button == name && condition.until == until) count += condition.countWaiting();
    return count;
}
int CountToCollect(std::string_view name) {
    const auto nameOf = [](int what) { return EnumName(RedPointKind(what)); };
    return Count(name, XwSetRedPoint::COLLECTED) + int(std::ranges::count(XwSetRedPoint::m_setByServer, name, nameOf));
}

}  // namespace

XwSetRedPoint::XwSetRedPoint(std::string_view button, Test countWaiting, Until until) {
    Conditions().push_back({button, countWaiting, until});
}

int XwSetRedPoint::CountWaiting(std::string_view name) { return CountToCollect(name) + Count(name, SEEN); }
bool XwSetRedPoint::IsOn(std::string_view name) {
    const int offered = Count(name, SEEN);
    int& left = s_left[std::string(name)];
    left = std::min(left, offered);
    return offered > left || CountToCollect(name) > 0;
}
void XwSetRedPoint::OnOpened(std::string_view name) { s_left[std::string(name)] = Count(name, SEEN); }

REPLIES(redPoints) {
    OnNextDay([] { s_left.clear(); });  // there may be the same number of other things
}

bool FromText(const std::string& text, RedPointName& value) {
    static const EnumNames kinds = ReadEnumNames(EnumList(RedPointKind()));
    value.name = text;
    return text.empty() || std::ranges::count(Conditions(), text, &Condition::button) > 0 ||
           std::ranges::count(kinds, text, &EnumNames::value_type::second) > 0;
}
