// The red dots of the main screen. A button's dot shines as long as something waits behind it that the player can take
// or do now and would want to: no first look at something, nor one more step of what can always be raised. Its feature
// says when, and is asked every second, so nobody has to put a dot out.
//
//     RED_POINT(TaskBtn) { return XwTaskController::ChecShowRedPoint(); }    // the button's name
//     RED_POINT(HomeLandBtn) { return XwSetRedPoint::IsTold(WAITS_FIELDS); }
#pragma once
#include <string_view>

#include "RedPointKind.h"

class XwSetRedPoint {
public:
    using Test = bool (*)();
    XwSetRedPoint(std::string_view button, Test waits);
    static bool Waits(std::string_view button);

    // What only the server knows, see server/RedPoints.h. Msg_Update_RedPoint tells of a change.
    static bool IsTold(RedPointKind what) { return std::ranges::count(m_told, what) > 0; }
    static inline rec::List<int32_t> m_told;
};

#define RED_POINT(button) RED_POINT_AT(button, __COUNTER__)  // a button may have several
#define RED_POINT_AT(button, n) RED_POINT_AT2(button, n)
#define RED_POINT_AT2(button, n)                                           \
    static bool Waits_##button##n();                                       \
    static const XwSetRedPoint s_redPoint##n(#button, &Waits_##button##n); \
    static bool Waits_##button##n()
