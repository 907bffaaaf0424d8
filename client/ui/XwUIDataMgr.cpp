#include "XwUIDataMgr.h"

#include <map>

static std::map<int, void (*)()>& Places() {
    static std::map<int, void (*)()> places;
    return places;
}

XwUIDataMgr::Route::Route(OpenUIStyle style, void (*open)()) {
    if (!Places().emplace(int(style), open).second)
        throw std::logic_error("two features have a UI_ROUTE for place " + std::to_string(int(style)));
}

void XwUIDataMgr::OpenUI(OpenUIStyle style) {
    if (const auto place = Places().find(int(style)); place != Places().end()) place->second();
}
