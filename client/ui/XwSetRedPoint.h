// The conditions of red dots, by name. They are checked several times per second or, for the main screen, every second,
// so no code has to turn a dot on or off.
//
//     RED_POINT(GuildWar) { return ...; }         // for <RedDot when="GuildWar"/> in any template, see XwRedDot.h
//     RED_POINT(GuildBtn) { return ...; }         // the name of a main screen button, which has a dot already
//
// A red dot on the main screen means that there is something worth collecting or doing now, within one or two taps, or
// a letter to read. It isn't meant for trifles, for other things that the player hasn't looked at yet, nor for upgrades
// that are always possible. Once the player has opened the button, its dot stays off until more is waiting there than
// they left behind, or until the next login or day; buttons of gifts are an exception (XwHudButton.h). A condition may
// return how many things are waiting; `true` counts as one.
#pragma once
#include <string>
#include <string_view>

#include "rec.h"

class XwSetRedPoint {
public:
    using Test = int (*)();
    XwSetRedPoint(std::string_view button, Test countWaiting);
    static bool IsOn(std::string_view name);
    static int CountWaiting(std::string_view name);  // including what the player has left behind
    static void OnOpened(std::string_view name);     // the player looks at what is waiting

    // A RedPointKind: conditions that the server checks, see server/RedPoints.h. Their names are conditions, too:
    // <RedDot when="WAITS_FIELDS"/>.
    static bool IsSetByServer(int what) { return std::ranges::count(m_setByServer, what) > 0; }
    // For pages that can check such a condition themselves, since other servers only turn these dots on, never off.
    static void Correct(int what, bool isOn) {
        std::erase(m_setByServer, what);
        if (isOn) m_setByServer.push_back(what);
    }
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
    static int Waits_##button##n();                                        \
    static const XwSetRedPoint s_redPoint##n(#button, &Waits_##button##n); \
    static int Waits_##button##n()
