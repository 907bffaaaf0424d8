// Routes to features. Buttons, tasks and item sources name a destination, and the feature defines in its source what
// opens there. The build finds the routes. They work without "OpenUIStyle.h", so that a new destination recompiles few
// sources.
//
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);
//     UI_ROUTE(OPENUI_EGG) { XwLightTemple::Open(XwLightTemple::BELLS); }
//
// OpenUI() doesn't check whether the player may use the feature yet. Unless all callers do, the route has to:
//     UI_ROUTE(OPENUI_FOURKINGS) { if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_FOURKINGS)) ... }
#pragma once

class XwUIDataMgr {
public:
    // `style` is an OpenUIStyle. No-op if there is no route.
    static void OpenUI(int style);

    struct Route {
        Route(const char* style, void (*open)());
    };
};

#define UI_ROUTE(style)                                                     \
    static void Open_##style();                                             \
    static const XwUIDataMgr::Route s_route_##style(#style, &Open_##style); \
    static void Open_##style()
