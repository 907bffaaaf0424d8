#include "XwVNElementCntx.h"

#include "BattleRules.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

// The first index is the element of the move, the second that of the target. Order, by the game's own names:
// 常武风毒土岩虫影铁火水草雷梦冰鳞夜光.
// clang-format off
static constexpr float CHART[18][18] = {
    {  1,   1,   1,   1,   1, .5f,   1,   0, .5f,   1,   1,   1,   1,   1,   1,   1,   1,   1},
    {  2,   1, .5f, .5f,   1,   2, .5f,   0,   2,   1,   1,   1,   1, .5f,   2,   1,   2, .5f},
    {  1,   2,   1,   1,   1, .5f,   2,   1, .5f,   1,   1,   2, .5f,   1,   1,   1,   1,   1},
    {  1,   1,   1, .5f, .5f, .5f,   1, .5f,   0,   1,   1,   2,   1,   1,   1,   1,   1,   2},
    {  1,   1,   0,   2,   1,   2, .5f,   1,   2,   2,   1, .5f,   2,   1,   1,   1,   1,   1},
    {  1, .5f,   2,   1, .5f,   1,   2,   1, .5f,   2,   1,   1,   1,   1,   2,   1,   1,   1},
    {  1, .5f, .5f, .5f,   1,   1,   1, .5f, .5f, .5f,   1,   2,   1,   2,   1,   1,   2, .5f},
    {  0,   1,   1,   1,   1,   1,   1,   2,   1,   1,   1,   1,   1,   2,   1,   1, .5f,   1},
    {  1,   1,   1,   1,   1,   2,   1,   1, .5f, .5f, .5f,   1, .5f,   1,   2,   1,   1,   2},
    {  1,   1,   1,   1,   1, .5f,   2,   1,   2, .5f, .5f,   2,   1,   1,   2, .5f,   1,   1},
    {  1,   1,   1,   1,   2,   2,   1,   1,   1,   2, .5f, .5f,   1,   1,   1, .5f,   1,   1},
    {  1,   1, .5f, .5f,   2,   2, .5f,   1, .5f, .5f,   2, .5f,   1,   1,   1, .5f,   1,   1},
    {  1,   1,   2,   1,   0,   1,   1,   1,   1,   1,   2, .5f, .5f,   1,   1, .5f,   1,   1},
    {  1,   2,   1,   2,   1,   1,   1,   1, .5f,   1,   1,   1,   1, .5f,   1,   1,   0,   1},
    {  1,   1,   2,   1,   2,   1,   1,   1, .5f, .5f, .5f,   2,   1,   1, .5f,   2,   1,   1},
    {  1,   1,   1,   1,   1,   1,   1,   1, .5f,   1,   1,   1,   1,   1,   1,   2,   1,   0},
    {  1, .5f,   1,   1,   1,   1,   1,   2,   1,   1,   1,   1,   1,   2,   1,   1, .5f, .5f},
    {  1,   2,   1, .5f,   1,   1,   1,   1, .5f, .5f,   1,   1,   1,   1,   1,   2,   2,   1},
};
// clang-format on

static bool InChart(int element) { return element >= E_NORMAL && element <= E_FAIRY; }

// Elements outside of the chart, such as empty slots of a creature, count as neutral.
float XwVNElementCntx::GetFactor(int move, int target) {
    return InChart(move) && InChart(target) ? CHART[move][target] : 1;
}

// Returns whether an ability makes the target immune to moves of this element.
static bool Nullifies(int ability, int element) {
    switch (ability) {
        case StealPower: return element == E_GROUND;
        case RockArmor: return OneOf(element, E_STEEL, E_FIGHTING);
        case GroudBlackHole: return OneOf(element, E_WATER, E_GROUND);
        case FrozenStorm: return element == E_FIGHTING;
        case MagicDefend: return OneOf(element, E_STEEL, E_WATER, E_GRASS);
        case CrackWall: return OneOf(element, E_WATER, E_GRASS, E_ICE);
        case PoisonMask: return OneOf(element, E_FIGHTING, E_GROUND, E_PSYCHIC);
        case IceStorm: return OneOf(element, E_ELECTRIC, E_BUG);
        case LightingStorm: return OneOf(element, E_FAIRY, E_PSYCHIC);
        case FireStorm: return OneOf(element, E_FAIRY, E_FIGHTING);
    }
    return false;
}

float XwVNElementCntx::GetElementFactor(const Ref<XwCharacterEntity>& attacker, const XwSkillInfo& move,
                                        XwCharacterEntity& target) {
    int element = move.m_elementType;
    switch (AbilityOf(attacker)) {
        case RisingStar:
            if (element == E_NORMAL) element = E_STEEL;
            break;
        case SkySkin:
            if (element == E_NORMAL) element = E_FLYING;
            break;
        case StrongFireCross:
            if (element == E_ICE) element = E_FIRE;
            break;
    }
    return GetElementFactor(element, target.m_element1, target.m_element2, target, attacker, &move);
}

float XwVNElementCntx::GetElementFactor(int element, int first, int second, const Ref<XwCharacterEntity>& target,
                                        const Ref<XwCharacterEntity>& attacker, const XwSkillInfo* move) {
    using Move = XwSkillInfo::SkillId;
    if (element == E_NOT_ELEMENT) return 1;
    const int attackerAbility = AbilityOf(attacker);
    const bool electrified = attacker && target && attacker->IsExistBuffer(Status::Electrify);
    if (electrified) element = E_ELECTRIC;
    const auto has = [&](int e) { return target && target->IsContainElementType(e); };
    // Two abilities ignore immunity.
    const auto reaches = [&] {
        return attackerAbility == Researcher ||
               (attackerAbility == BugsInfiltrator && move && move->m_classType != XwSkillInfo::ClassType::E_STATUS);
    };

    const bool windsHold = OneOf(element, E_ROCK, E_ELECTRIC, E_ICE) && WeatherNow() == BWStrongWinds;
    const auto factor = [&](int slot) { return windsHold && slot == E_FLYING ? 1 : GetFactor(element, slot); };
    float one = factor(first), other = factor(second);
    if (target && OneOf(element, E_NORMAL, E_FIGHTING) && target->IsExistBuffer(Status::Foresight)) {
        if (first == E_GHOST) one = 1;
        if (second == E_GHOST) other = 1;
    }
    if (target && element == E_PSYCHIC && one * other == 0 && target->IsExistBuffer(Status::MiracleEye))
        one = other = 1;

    if (target && !(move && XwSkillInfo::IsIgnoreBeHitterCharacteristic(move->m_id)) &&
        Nullifies(AbilityOf(target), element))
        return 0;

    if (element == E_GROUND && target) {
        const bool grounded = target->IsInGround(attacker);
        if (grounded && has(E_FLYING)) return one != 0 ? one : other != 0 ? other : 1;
        if (!grounded) {
            const bool arrows = move && move->m_id == Move::ThousandArrows &&
                                !target->IsExistBuffer(Status::SmackDown) && has(E_FLYING);
            return arrows || reaches() ? 1 : 0;
        }
    }

    if (move && target && element == E_POISON && move->m_id == Move::PoisonPowder && has(E_GRASS))
        return reaches() ? 1 : 0;
    if (move && move->m_id == Move::FlyingPress) {  // this move has two elements
        one *= GetFactor(E_FLYING, first);
        other *= GetFactor(E_FLYING, second);
    }
    const bool immune = one * other == 0;
    if (immune && target && reaches()) return 1;
    if (immune && OneOf(element, E_NORMAL, E_FIGHTING) && has(E_GHOST) && attackerAbility == Scrappy) return 1;
    if (immune && electrified && has(E_GROUND)) return 1;

    const std::optional<float> better = Row([&]() -> std::optional<float> {
        if (!target) return {};
        if (attackerAbility == PunishSword && element == E_FIGHTING) return Arg(PunishSword, 0);
        if (attackerAbility == ThunderCircle && element == E_ELECTRIC && attacker->HpPercent() >= Arg(ThunderCircle, 0))
            return 2;
        return {};
    });
    if (better) return *better;
    if (move && move->m_id == Move::FreezeDry && has(E_WATER)) one *= 4;
    const int avoidance =
        move && InChart(move->m_elementType) ? int(Status::FATE_FIGHT_AVOID_NORMAL_ATTACK) + move->m_elementType : 0;
    if (avoidance && target && target->IsExistBuffer(avoidance)) return attackerAbility == Researcher ? 1 : 0;
    return one * other;
}
