// What waits for the player and only the server knows, for red dots: each feature tells when, and is asked after every
// request. What it lights on the main screen, if anything, its window says: XwSetRedPoint.h.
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
