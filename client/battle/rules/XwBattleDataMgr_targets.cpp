// The targets of moves. Random targets are drawn from a separate generator, which gives the same numbers on all clients
// of a live fight.
#include "BattleRules.h"
#include "Log.h"

using Mgr = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using enum XwBattlePriority::AttackPriority;

template <class Test>
static Mgr::Creatures Filter(const Mgr::Creatures& all, Test test) {
    Mgr::Creatures some;
    std::copy_if(all.begin(), all.end(), std::back_inserter(some), test);
    return some;
}

static Mgr::Creatures Pick(Mgr::Creatures all, int count) {
    Mgr::Creatures picked;
    while (count-- > 0 && !all.empty()) {
        const auto one = all.begin() + XwGameUtils::RandomTarget(int(all.size()));
        picked.push_back(*one);
        all.erase(one);
    }
    return picked;
}
static const Mgr::Creatures& FirstNonEmpty(const Mgr::Creatures& some, const Mgr::Creatures& others) {
    return some.empty() ? others : some;
}

// The creature with the smallest share of its health, the last one if several are equal. Ignores creatures that have
// more than their maximum health.
static Mgr::Creatures Weakest(const Mgr::Creatures& all) {
    Mgr::Creature weakest;
    double least = 1;
    for (const auto& who : all)
        if (const double share = double(who->GetCurrHp()) / double(who->GetDefaultHp()); share <= least) {
            weakest = who;
            least = share;
        }
    return weakest ? Mgr::Creatures{weakest} : Mgr::Creatures();
}

Mgr::Creatures Mgr::FindCharacterListByPriority(const Creatures& all, int myPos, int priority,
                                                const TargetOptions& options) {
    if (all.empty()) return {};
    if (options.isFindEnemy &&
        (priority == E_FRONT || priority == E_BACK_REVERSE || priority == E_BACK_RAND || priority == E_ALL_RAND))
        for (const auto& who : all)
            if (who->IsExistBuffer(XwCharacterBuffer::BuffType::E_IN_TAUNT)) return {who};

    const Creatures others = Filter(all, [&](const auto& who) { return who->m_standPos != myPos; });
    const Creatures front = Filter(all, [](const auto& who) { return who->m_standPos <= 2; });
    const Creatures back = Filter(all, [](const auto& who) { return who->m_standPos > 2; });
    switch (priority) {
        case E_FRONT: {
            if (options.withoutSelf) return others.empty() ? Creatures() : Creatures{others[0]};
            const int opposite = myPos < 3 ? myPos : 1;
            return {FirstNonEmpty(Filter(all, [&](const auto& who) { return who->m_standPos == opposite; }), all)[0]};
        }
        case E_FRONT_RAND: return Pick(FirstNonEmpty(front, all), 1);
        case E_FRONT_ALL: return FirstNonEmpty(front, back);
        case E_BACK_RAND: return Pick(FirstNonEmpty(back, all), 1);
        case E_BACK_ALL: return FirstNonEmpty(back, front);
        case E_ALL_RAND: return Pick(options.withoutSelf ? others : all, 1);
        case E_ALL_RAND_TWO: return Pick(all, 2);
        case E_ALL_RAND_THREE: return Pick(all, 3);
        case E_ALL_WITHOUT_SELF: return others;
        case E_ALLS: return all;
        case E_LESS_LIFE: return Weakest(all);
        default: return {};
    }
}

Mgr::Creatures Mgr::FindCharacterList(int myPos, int campType, int priority, const TargetOptions& options) {
    return FindCharacterListByPriority(GetCharacterListByCamp(campType), myPos, priority, options);
}

Mgr::Creatures Mgr::FindProbablyCharacterList(int myPos, int campType, int priority, bool withoutSelf) {
    if (priority == E_FRONT) return FindCharacterList(myPos, campType, priority, {.withoutSelf = withoutSelf});
    Log::Error("错误的查找类型");
    return {};
}
