#include "XwUIDataMgr.h"

#include <map>

#include "OpenUIStyle.h"

static std::map<int, void (*)()>& Places() {
    static std::map<int, void (*)()> places;
    return places;
}

XwUIDataMgr::Route::Route(const char* style, void (*open)()) {
    static const EnumNames names = ReadEnumNames(EnumList(OpenUIStyle()));
    const auto place = std::ranges::find(names, style, &EnumNames::value_type::second);
    if (place == names.end()) throw std::logic_error(std::string("OpenUIStyle.h lacks the place of UI_ROUTE ") + style);
    if (!Places().emplace(place->first, open).second)
        throw std::logic_error(std::string("two features have a UI_ROUTE for ") + style);
}

void XwUIDataMgr::OpenUI(int style) {
    if (const auto place = Places().find(style); place != Places().end()) place->second();
}
