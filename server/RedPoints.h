// Red dots that only the server can decide about. A feature registers a test, which runs after every request. Windows
// show the dot with <RedDot when="WAITS_FIELDS"/>, the main screen with a RED_POINT, see XwSetRedPoint.h.
//
//     static const RedPoint s_fields(WAITS_FIELDS, [](Session& session) { return HasRipeField(session); });
#pragma once
#include "Session.h"

class RedPoint {
public:
    using Test = bool (*)(Session& session);
    RedPoint(int what, Test waits);  // `what` is a RedPointKind
};
