// What waits for the player and only the server knows, for red dots: each feature tells when, and is asked after every
// request. What it lights on the main screen, if anything, its window says: XwSetRedPoint.h.
//
//     static const RedPoint s_fields(WAITS_FIELDS, [](Session& session) { return IsRipe(session); });
#pragma once
#include "RedPointKind.h"
#include "Session.h"

class RedPoint {
public:
    using Test = bool (*)(Session& session);
    RedPoint(RedPointKind what, Test waits);
};
