// Routes to features. Buttons, tasks and item sources name a destination, and the feature defines in its source what
// opens there. The build finds the routes. They work without "OpenUIStyle.h", so that a new destination recompiles few
// sources.
//
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_PASS);
//     UI_ROUTE(OPENUI_PASS) { XwQuarterlyPass::CreatWindow(); }
//
// Some destinations can show what the player looks for. Their routes name its id, which is 0 if the caller gives none:
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TX_HE, itemId);
//     UI_ROUTE(OPENUI_TX_HE, itemId) { XwPropertyHeRun::Open(int(itemId)); }
//
// OpenUI() doesn't check whether the player may use the feature yet. Unless all callers do, the route has to:
//     UI_ROUTE(OPENUI_FOURKINGS) { if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_FOURKINGS)) ... }
#pragma once
#include <cstdint>

class XwUIDataMgr {
public:
    // `style` is an OpenUIStyle. No-op if there is no route. `id` is what the player looks for, such as an item, an NPC
    // or the serial id of a creature. Routes that have no use for it ignore it.
    static void OpenUI(int style, int64_t id = 0);

    struct Route {
        Route(const char* style, void (*open)(int64_t id));
    };
};

#define UI_ROUTE(style, ...)                                                \
    static void Open_##style(int64_t);                                      \
    static const XwUIDataMgr::Route s_route_##style(#style, &Open_##style); \
    static void Open_##style(int64_t __VA_ARGS__)
