// Red dots of the main screen: each feature tells when something of it waits for the player, and that is asked after
// every request.
//
//     static const Sign s_fields(WAITS_FIELDS, [](Session& session) { return IsRipe(session); });
#pragma once
#include "Session.h"
#include "WaitsFor.h"

class Sign {
public:
    using Test = bool (*)(Session& session);
    Sign(WaitsFor what, Test waits);
};
