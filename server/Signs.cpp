#include "Signs.h"

#include "Table.h"
#include "game_session.h"

static std::vector<std::pair<WaitsFor, Sign::Test>>& Signs() {
    static std::vector<std::pair<WaitsFor, Sign::Test>> signs;
    return signs;
}

Sign::Sign(WaitsFor what, Test waits) { Signs().push_back({what, waits}); }

SERVER_ROWS(signs) {
    table.Tells<CommonRedPointSC>([](Session& session) {
        CommonRedPointSC waiting;
        for (const auto& [what, waits] : Signs())
            if (waits(session)) waiting.typeList.push_back(what);
        std::ranges::sort(waiting.typeList);
        return std::optional(waiting);
    });
}
