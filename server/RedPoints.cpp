#include "RedPoints.h"

#include "Router.h"
#include "game_session.h"

static std::vector<std::pair<RedPointKind, RedPoint::Test>>& RedPoints() {
    static std::vector<std::pair<RedPointKind, RedPoint::Test>> points;
    return points;
}

RedPoint::RedPoint(RedPointKind what, Test waits) { RedPoints().push_back({what, waits}); }

SERVER_HANDLERS(signs) {
    router.PushOnChange<CommonRedPointSC>([](Session& session) {
        CommonRedPointSC waiting;
        for (const auto& [what, waits] : RedPoints())
            if (waits(session)) waiting.typeList.push_back(what);
        std::ranges::sort(waiting.typeList);
        return std::optional(waiting);
    });
}
