// The conditions of red dots, by name. They are checked several times per second or, for the main screen, every second,
// so no code has to turn a dot on or off.
//
//     RED_POINT(GuildWar) { return ...; }         // for <RedDot when="GuildWar"/> in any template, see XwRedDot.h
//     RED_POINT(GuildBtn) { return ...; }         // the name of a main screen button, which has a dot already
//
// The main screen's buttons have a red dot while there is something that the player can take or do now, and would want
// to. It isn't meant for things that the player hasn't looked at yet, nor for upgrades that are always possible.
#pragma once
#include <string>
#include <string_view>

#include "rec.h"

class XwSetRedPoint {
public:
    using Test = bool (*)();
    XwSetRedPoint(std::string_view button, Test waits);
    static bool IsOn(std::string_view name);

    // A RedPointKind: conditions that only the server can check, see server/RedPoints.h. Their names are conditions,
    // too: <RedDot when="WAITS_FIELDS"/>.
    static bool IsSetByServer(int what) { return std::ranges::count(m_setByServer, what) > 0; }
    static inline rec::List<int32_t> m_setByServer;
};

// The name of a condition, for templates.
struct RedPointName {
    std::string name;
};
bool FromText(const std::string& text, RedPointName& value);  // false if there is no such condition

#define RED_POINT(button) RED_POINT_AT(button, __COUNTER__)  // can be used several times per button
#define RED_POINT_AT(button, n) RED_POINT_AT2(button, n)
#define RED_POINT_AT2(button, n)                                           \
    static bool Waits_##button##n();                                       \
    static const XwSetRedPoint s_redPoint##n(#button, &Waits_##button##n); \
    static bool Waits_##button##n()
