// The conditions of red dots, by name. They are checked several times per second or, for the main screen, every second,
// so no code has to turn a dot on or off.
//
//     RED_POINT(GuildWar) { return ...; }              // for <RedDot when="GuildWar"/> in any template, see XwRedDot.h
//     RED_POINT(GuildBtn) { return ...; }              // the name of a main screen button, which has a dot already
//     RED_POINT_UNTIL_SEEN(GuildBtn) { return ...; }   // another reason for that dot
//
// A red dot on the main screen means that there is something worth collecting or doing now, within one or two taps, or
// a letter to read. It isn't meant for trifles, for other things that the player hasn't looked at yet, nor for upgrades
// that are always possible.
//
// Use RED_POINT for what the player can collect: the dot stays on until then, so the condition must be false if they
// can't, for example because there is no room. Use RED_POINT_UNTIL_SEEN for what they may not want: something to buy,
// to use up or to decide. Once the player has opened the button, such a dot stays off until more is waiting there than
// they left behind, or until the next login or day. A condition may return how many things are waiting; `true` counts
// as one.
#pragma once
#include <string>
#include <string_view>

#include "rec.h"

class XwSetRedPoint {
public:
    using Test = int (*)();
    enum Until { COLLECTED, SEEN };
    XwSetRedPoint(std::string_view button, Test countWaiting, Until until);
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

// Both can be used several times per button.
#define RED_POINT(button) RED_POINT_AT(button, COLLECTED, __COUNTER__)
#define RED_POINT_UNTIL_SEEN(button) RED_POINT_AT(button, SEEN, __COUNTER__)
#define RED_POINT_AT(button, until, n) RED_POINT_AT2(button, until, n)
#define RED_POINT_AT2(button, until, n)                                                          \
    static int Waits_##button##n();                                                              \
    static const XwSetRedPoint s_redPoint##n(#button, &Waits_##button##n, XwSetRedPoint::until); \
    static int Waits_##button##n()
