#include "RedPoints.h"

#include "Router.h"
#include "game_session.h"

static std::vector<std::pair<int, RedPoint::Test>>& RedPoints() {
    static std::vector<std::pair<int, RedPoint::Test>> points;
    return points;
}

RedPoint::RedPoint(int what, Test waits) { RedPoints().push_back({what, waits}); }

SERVER_HANDLERS(signs) {
    router.PushOnChange<CommonRedPointSC>([](Session& session) {
        CommonRedPointSC waiting;
        for (const auto& [what, waits] : RedPoints())
            if (waits(session)) waiting.typeList.push_back(what);
        std::ranges::sort(waiting.typeList);
        return std::optional(waiting);
    });
}
