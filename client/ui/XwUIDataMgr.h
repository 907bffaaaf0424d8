// The routes from anywhere to a feature: buttons, tasks and item sources name a place, and the feature says in its own
// source what is there. The build finds it.
//
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);
//     UI_ROUTE(OPENUI_EGG) { XwLightTemple::Open(XwLightTemple::BELLS); }
//
// Nothing on the way asks whether the player may go there yet. Unless all who lead there do, the route has to:
//     UI_ROUTE(OPENUI_FOURKINGS) { if (XwFunctionOpen::MayGo(OpenUIStyle::OPENUI_FOURKINGS)) ... }
#pragma once
#include "OpenUIStyle.h"

class XwUIDataMgr {
public:
    // Places that nobody has registered lead nowhere.
    static void OpenUI(OpenUIStyle style);

    struct Route {
        Route(OpenUIStyle style, void (*open)());
    };
};

#define UI_ROUTE(style)                                                                 \
    static void Open_##style();                                                         \
    static const XwUIDataMgr::Route s_route_##style(OpenUIStyle::style, &Open_##style); \
    static void Open_##style()
