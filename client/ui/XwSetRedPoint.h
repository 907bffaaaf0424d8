// The red dots of the main screen. A button has one while there is something that the player can take or do now, and
// would want to. It isn't meant for things that the player hasn't looked at yet, nor for upgrades that are always
// possible. The feature of the button defines the condition. It is checked every second, so no code has to turn a dot
// off.
//
//     RED_POINT(TaskBtn) { return XwTaskController::ChecShowRedPoint(); }    // the button's name
//     RED_POINT(HomeLandBtn) { return XwSetRedPoint::IsSetByServer(WAITS_FIELDS); }
#pragma once
#include <string_view>

#include "rec.h"

class XwSetRedPoint {
public:
    using Test = bool (*)();
    XwSetRedPoint(std::string_view button, Test waits);
    static bool IsOn(std::string_view button);

    // A RedPointKind: conditions that only the server can check, see server/RedPoints.h. Changes are announced by
    // Msg_Update_RedPoint.
    static bool IsSetByServer(int what) { return std::ranges::count(m_setByServer, what) > 0; }
    static inline rec::List<int32_t> m_setByServer;
};

#define RED_POINT(button) RED_POINT_AT(button, __COUNTER__)  // can be used several times per button
#define RED_POINT_AT(button, n) RED_POINT_AT2(button, n)
#define RED_POINT_AT2(button, n)                                           \
    static bool Waits_##button##n();                                       \
    static const XwSetRedPoint s_redPoint##n(#button, &Waits_##button##n); \
    static bool Waits_##button##n()
