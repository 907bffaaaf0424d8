#include "FightKind.h"

static auto& Kinds() {
    static std::vector<std::pair<int, FightKind>> kinds;
    return kinds;
}

FightKind::Row::Row(int type, const FightKind& kind) { Kinds().emplace_back(type, kind); }

const FightKind& FightKind::Of(int type) {
    static const FightKind other;
    for (const auto& [known, kind] : Kinds())
        if (known == type) return kind;
    return other;
}
