// Abilities of the user and of the targets that take effect after each round of hits, or after the whole attack.
// Random numbers are only drawn if the conditions before them hold.
#include "BattleRules.h"
#include "XwCommonRangeEntity.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;

void XwCommonRangeEntity::AfterAttackDispose(XwSkillInfo& copy, bool hasHit) {
    if (copy.m_classType == STATUS || !hasHit) return;
    const int ability = GetCharacteristicId(), element = copy.m_elementType;
    const auto both = [&] {
        Raise(*this, Atk);
        Raise(*this, SpA);
    };
    if (ability == DestroyHalo && Chance(0.5f)) both();
    if (ability == UltimalGrab && Chance(0.3f)) {
        Raise(*this, Crit);
        Tip("BATTLE_GRABS_BETTER", *this);
    }
    if (ability == UltimalWing && OneOf(element, E_DRAGON, E_GHOST) && Chance(0.3f)) {
        both();
        TipAt(*this, "BATTLE_FLAPS_ITS_WINGS");
    }
    for (const auto& target : Creatures(m_targetList))
        if (target) DoAbilityAfterHit(copy, *target, ability);
}

// Only the first ability that applies takes effect.
void XwCommonRangeEntity::DoAbilityAfterHit(const XwSkillInfo& copy, Creature& target, int ability) {
    const int element = copy.m_elementType;
    const auto inflict = [&](int status, float chance = 0.3f, int turns = -1) {
        Give(target, status, *this, turns, 0, chance);
    };
    const auto soften = [&] {
        Lower(target, Def, 1, *this);
        Lower(target, SpD, 1, *this);
    };
    switch (ability) {
        case UltimaBind:
            if (element != E_FLYING) {
                inflict(Status::PartiallyTrapped);
                Tip("BATTLE_ENTANGLES_OTHER", *this);
            }
            return;
        case UltimaGas: return inflict(Status::Confused);
        case UltimalKill:
        case UltimalDragon: return inflict(Status::Flinch, 0.3f, 1);
        case UltimalThor: return inflict(Status::Paralysis, 1);
        case UltimaMetal:
            inflict(Status::Flinch, 0.3f, 1);
            if (Chance(0.5f)) soften();
            return;
        case BestBody:
            if (copy.m_id == XwSkillInfo::SkillId::AuraSphere) inflict(Status::Confused);
            return;
    }
    const int targetAbility = target.GetCharacteristicId();
    if (targetAbility == DestroyHalo) {
        const int64_t lost = target.GetDefaultHp() - target.GetCurrHp();
        const auto amount = std::min(lost, int64_t(std::nearbyint(float(target.GetDefaultHp()) * 0.04f)));
        if (amount <= 0 || target.IsDead()) return;
        target.SetCurrHp(target.GetCurrHp() + amount);
        target.m_view->ShowHpChange(amount);
        TipAt(target, "BATTLE_HEALED_BY_THE_HIT");
        return;
    }
    if (ability == DarkBefall && element != E_DRAGON) return inflict(Status::PartiallyTrapped);
    if (ability == FireAuras && element != E_DRAGON) return inflict(Status::Burn);
    if (ability == MaxLimitSound && element == E_FAIRY) return inflict(Status::Confused);
    if (ability == MaxLimitCombat && element == E_FIGHTING) return inflict(Status::Flinch, 0.3f, 1);
    if (targetAbility == GodGift) return Raise(target, Eva, 1, target, 0.5f);
    if (ability == UltimalClaw) return inflict(Status::Freeze);
    if (targetAbility == UltimaDefend) {
        if (Chance(0.5f)) {
            Raise(target, Def);
            Raise(target, SpD);
        }
        return;
    }
    if (ability == UltimalWing) {
        Tip("BATTLE_WINGS_CLOSE_IN", *this);
        return inflict(Status::PartiallyTrapped);
    }
    if (ability == LiquidMetal && XwSkillInfo::IsPunchType(copy.m_id)) {
        if (Chance(0.5f)) {
            soften();
            TipAt(*this, "BATTLE_IRON_SOFTENS_OTHER");
        }
        return;
    }
    if (ability == UltimalWormhole && OneOf(element, E_FIGHTING, E_BUG)) {
        inflict(Status::Confused);
        Tip("BATTLE_SPINS_OTHER_DIZZY", *this);
    }
}

void XwCommonRangeEntity::DoLaunchAbilities(const XwSkillInfo& copy) {
    const int element = copy.m_elementType;
    const bool isStatus = copy.m_classType == STATUS;
    const auto both = [&](bool condition, float chance) {
        if (!condition || isStatus || !Chance(chance)) return false;
        Raise(*this, Atk);
        Raise(*this, SpA);
        return true;
    };
    switch (GetCharacteristicId()) {
        case DarkBefall:
        case UltimaBind:
            if (!isStatus) Raise(*this, Spe, 1, *this, 0.45f);
            break;
        case UltimaWave:
            if (element == E_WATER) Raise(*this, Crit);
            break;
        case UltimaSecret:
            if (both(true, 0.5f)) Tip("BATTLE_ONE_UP_ITS_SLEEVE", *this);
            break;
        case UltimalSwallow:
            if (OneOf(element, E_DRAGON, E_FLYING)) Raise(*this, Crit, 1, *this, 0.3f);
            break;
        case UltimalSolar: both(element == E_DARK, 0.3f); break;
        case UltimalLunar: both(element == E_FAIRY, 0.3f); break;
        case UltimalBlood: both(element == E_DRAGON, 0.3f); break;
        case UltimalDragon:
            if (!isStatus && OneOf(element, E_DARK, E_DRAGON) && Chance(0.3f)) Raise(*this, Crit);
            break;
        case UltimalThor: both(true, 0.3f); break;
    }
}
