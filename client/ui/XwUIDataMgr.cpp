#include "XwUIDataMgr.h"

#include <map>

#include "OpenUIStyle.h"

static std::map<int, void (*)(int64_t)>& Places() {
    static std::map<int, void (*)(int64_t)> places;
    return places;
}

XwUIDataMgr::Route::Route(const char* style, void (*open)(int64_t)) {
    static const EnumNames names = ReadEnumNames(EnumList(OpenUIStyle()));
    const auto place = std::ranges::find(names, style, &EnumNames::value_type::second);
    if (place == names.end()) throw std::logic_error(std::string("OpenUIStyle.h lacks the place of UI_ROUTE ") + style);
    if (!Places().emplace(place->first, open).second)
        throw std::logic_error(std::string("two features have a UI_ROUTE for ") + style);
}

void XwUIDataMgr::OpenUI(int style, int64_t id) {
    if (const auto place = Places().find(style); place != Places().end()) place->second(id);
}
