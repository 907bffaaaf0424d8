// Routes to features. Buttons, tasks and item sources name a destination, and the feature defines in its source what
// opens there. The build finds the routes.
//
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);
//     UI_ROUTE(OPENUI_EGG) { XwLightTemple::Open(XwLightTemple::BELLS); }
//
// OpenUI() doesn't check whether the player may use the feature yet. Unless all callers do, the route has to:
//     UI_ROUTE(OPENUI_FOURKINGS) { if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_FOURKINGS)) ... }
#pragma once
#include "OpenUIStyle.h"

class XwUIDataMgr {
public:
    // No-op if there is no route.
    static void OpenUI(OpenUIStyle style);

    struct Route {
        Route(OpenUIStyle style, void (*open)());
    };
};

#define UI_ROUTE(style)                                                                 \
    static void Open_##style();                                                         \
    static const XwUIDataMgr::Route s_route_##style(OpenUIStyle::style, &Open_##style); \
    static void Open_##style()
