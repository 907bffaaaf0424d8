// Abilities that take effect when a hit arrives, before its damage is taken. A case that returns true cancels the hit.
#include "BattleRules.h"
#include "XwBattleDataMgr.h"
#include "XwBattlePlayerEntity.h"
#include "XwBullet.h"
#include "XwVNElementCntx.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Mode = XwSkillInfo::MoveMode;
using Class = XwSkillInfo::ClassType;

static void RaiseEither(Creature& who, bool first, Stat one, Stat other, Who by) {
    Raise(who, first ? one : other, 1, by);
}

// Draws some of the 18 elements at random, and returns whether the move's element is among them.
static bool GhostCoatHolds(int element) {
    std::vector<int> left;
    for (int e = E_NORMAL; e <= E_FAIRY; ++e) left.push_back(e);
    bool found = false;
    const float count = Arg(GhostCoat, 0);
    for (int n = 0; float(n) < count && !left.empty(); ++n) {
        const auto drawn = left.begin() + XwGameUtils::RandomRange(0, int(left.size()) - 1);
        found = found || *drawn == element;
        left.erase(drawn);
    }
    return found;
}

static void PrismCore(const XwSkillInfo& move, XwBullet::Info& hit, Creature& target) {
    if (hit.m_finalDamage > Arg(PRISM_CORE, 3) * float(target.GetDefaultHp())) {
        TriggerTip(target);
        Raise(target, Eva);
    }
    // `same` is the number of hits of the same class in a row, up to the last one.
    const auto& hurts = target.m_injuryList;
    const int same = int(
        std::find_if(hurts.rbegin(), hurts.rend(), [&](const auto& hurt) { return hurt.Type != move.m_classType; }) -
        hurts.rbegin());
    if (same == 0) return;
    TriggerTip(target, "BATTLE_DLG_BE_HURT_DOWN");
    for (int i = 0; i < same; ++i) hit.m_finalDamage *= 1 - Arg(PRISM_CORE, 2);
}

static bool TargetAbility(XwBullet::Info& hit, Creature& target, int ability) {
    const Ref<Creature>& attacker = hit.m_owner;
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const int element = move.m_elementType, bulletElement = hit.m_elementType;
    const bool touches = move.HasMode(Mode::E_MEELEE_ATK), powered = move.m_skillPower > 0;
    const auto absorb = [&](const char* line) {  // no damage, even if there is nothing to heal
        return HealAndReport(target, 0.25f * float(target.GetDefaultHp()), line) ||
               Tip("BATTLE_USELESS_AGAINST", target);
    };
    // clang-format off
    switch (ability) {
        case Sturdy: return move.HasMode(Mode::E_ONE_HIT_KILL) && TipAt(target, "BATTLE_TOO_STURDY");
        case VoltAbsorb: return bulletElement == E_ELECTRIC && absorb("BATTLE_EATS_THUNDER");
        case WaterAbsorb: return bulletElement == E_WATER && absorb("BATTLE_DRINKS_WATER");
        case DrySkin: return bulletElement == E_WATER && absorb("BATTLE_SIPS_WATER");
        case FlashFire:
            if (element != E_FIRE || target.IsHaveSubstitute()) return false;
            target.Count(FlashFire) = 1;
            return TipAt(target, "BATTLE_KEEPS_THE_FIRE");
        case WonderGuard:
            return element != E_NOT_ELEMENT &&
                   XwVNElementCntx::GetElementFactor(element, target.m_element1, target.m_element2) <= 1 &&
                   TipAt(target, "BATTLE_ONLY_WORST_HURTS");
        case Levitate: return element == E_GROUND && !target.IsInGround() && TipAt(target, "BATTLE_OFF_THE_GROUND");
        case Soundproof: return move.HasMode(Mode::E_SOUND) && TipAt(target, "BATTLE_HEARS_NOTHING");
        case Overcoat: return XwSkillInfo::IsPowderType(move.m_id) && TipAt(target, "BATTLE_POWDER_STAYS_OUT");
        case Bulletproof: return XwSkillInfo::IsBallorBombType(move.m_id) && TipAt(target, "BATTLE_BALLS_BOUNCE_OFF");
        case EarthThunder: return element == E_ELECTRIC && TipAt(target, "BATTLE_EARTHED");
        case ColdWave: return OneOf(element, E_GHOST, E_DARK) && powered && TipAt(target, "BATTLE_COLDER_THAN_NIGHT");
        case WaveDragonSoul:
            return (powered || move.HasMode(Mode::E_ONE_HIT_KILL)) && OneOf(element, E_ICE, E_WATER) &&
                   TipAt(target, "BATTLE_FEARS_NO_WATER");
        case TimeKey: return hit.m_finalDamage > 0 && Chance(Arg(TimeKey, 0)) && TipAt(target, "BATTLE_HIDES_IN_THE_PAST");
        case GhostCoat: return GhostCoatHolds(element) && powered && TriggerTip(target, "BATTLE_DLG_DMG_IMM");
        case Lightningrod:
            if (element != E_ELECTRIC) return false;
            TipAt(target, "BATTLE_DRAWS_THUNDER");
            Raise(target, SpA);
            return true;
        case MotorDrive:
            if (bulletElement != E_ELECTRIC) return false;
            TipAt(target, "BATTLE_CHARGED_AND_FASTER");
            Raise(target, Spe);
            return true;
        case StormDrain:
            if (bulletElement != E_WATER) return false;
            TipAt(target, "BATTLE_CATCHES_WATER");
            Raise(target, SpA);
            return true;
        case SapSipper:
            if (element != E_GRASS || !hit.m_isFirstOne) return false;
            TipAt(target, "BATTLE_CHEWS_LEAVES");
            Raise(target, Atk);
            return true;

        // These don't cancel the hit.
        case Static: if (touches && Chance(0.3f)) Give(attacker, Status::Paralysis, target); break;
        case FlameBody: if (touches && Chance(0.3f)) Give(attacker, Status::Burn, target); break;
        case PoisonPoint:
            if (touches && !target.IsHaveSubstitute() && Chance(0.3f)) Give(attacker, Status::Poison, target);
            break;
        case CuteCharm:
            if (touches && !target.IsNullSex() && !attacker->IsNullSex() &&
                target.GetGender() != attacker->GetGender() && Chance(0.3f))
                Give(attacker, Status::Attract, target);
            break;
        case EffectSpore: {
            if (!touches) break;
            int status = 0;
            if (Chance(0.11f)) status = Status::Paralysis;
            else if (Chance(0.10f)) status = Status::Poison;
            else if (Chance(0.09f)) status = Status::Sleep;
            if (!status) break;
            TipAt(target, "BATTLE_SHAKES_OFF_POWDER");
            Give(attacker, status, target, status == Status::Sleep ? 3 : -1);
            break;
        }
        case CursedBody:
            if (!touches || !Chance(0.3f)) break;
            TipAt(target, "BATTLE_SEALS_THAT_MOVE");
            Give(attacker, Status::Disable, target, 4);
            break;
        case RoughSkin:
            if (!touches || attacker->IsDead() || target.IsHaveSubstitute() ||
                XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(RoughSkin))
                break;
            TipAt(target, "BATTLE_PRICKLY");
            Lose(attacker, 0.125f);
            attacker->m_isAssuranceEffective = true;
            break;
        case Gooey:
            if (!touches) break;
            Lower(attacker, Spe, 1, target);
            Tip("BATTLE_STICKY_AND_SLOW", target, attacker);
            break;
        case ColorChange:
            if (element == target.m_element1 || !powered || element < E_NORMAL || element > E_MAX) break;
            TipAt(target, "BATTLE_CHANGES_COLOUR");
            target.ChangeElement1(element);
            break;
        case AngerPoint:
            if (hit.m_isHitVitalpart) {
                TipAt(target, "BATTLE_GETS_ANGRY");
                Raise(target, Atk, 12);
            }
            break;
        case Justified:
            if (element == E_DARK) {
                TipAt(target, "BATTLE_HATES_NIGHT_TRICKS");
                Raise(target, Atk);
            }
            break;
        case Rattled:
            if (OneOf(element, E_DARK, E_GHOST, E_BUG)) {
                TipAt(target, "BATTLE_STARTLED_AND_FASTER");
                Raise(target, Spe);
            }
            break;
        case WeakArmor:
            if (move.m_classType != Class::E_PHYSICAL) break;
            TipAt(target, "BATTLE_LOST_SHELL_FASTER");
            Lower(target, Def);
            Raise(target, Spe, 2);
            break;
        case WaterCompaction:
            if (element == E_WATER) {
                Raise(target, Def, 2);
                TipAt(target, "BATTLE_WATER_TOUGHENS");
            }
            break;
        case WaterBubble:
            if (element == E_WATER) TipAt(target, "BATTLE_BLOWS_A_BUBBLE");
            break;  // the damage was calculated before
        case ReadyGo:
            if (OneOf(element, E_GRASS, E_FIRE, E_WATER))
                RaiseEither(target, XwGameUtils::Random(2), SpA, Atk, attacker);
            break;
        case FrozenStorm:
            if (!powered || !Chance(Arg(FrozenStorm, 0))) break;
            TipAt(target, "BATTLE_SNOW_CHEERS");
            RaiseEither(target, Chance(0.5f), Atk, SpA, target);
            break;
        case SOLID_SHELL:
            if (target.m_battleTurnCount % 2 || !powered) break;
            hit.m_finalDamage *= 1 - Arg(SOLID_SHELL, 0);
            TriggerTip(target, "BATTLE_DLG_BE_HURT_DOWN");
            break;
        case PRISM_CORE: if (powered) PrismCore(move, hit, target); break;
    }
    // clang-format on
    return false;
}

static void AttackerAbility(const XwBullet::Info& hit, Creature& target, Creature& attacker, int ability) {
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const int element = move.m_elementType;
    const bool powered = move.m_skillPower > 0;
    // clang-format off
    switch (ability) {
        case FightHeart:
            if (element != E_FIGHTING || !Chance(Arg(FightHeart, 0))) break;
            TipAt(attacker, "BATTLE_BREAKS_STANCE");
            Lower(target, Def, 1, attacker);
            break;
        case PoseidonHeart: {
            const float share = Arg(PoseidonHeart, 0);
            if (element == E_WATER && hit.m_isHitVitalpart)
                HealAndReport(attacker, share * float(attacker.GetDefaultHp()), "BATTLE_WAVE_REFRESHES");
            break;
        }
        case GodPower: {
            const float chance = Arg(GodPower, 0), share = Arg(GodPower, 1);
            if (!XwSkillInfo::IsPunchType(move.m_id) || !Chance(chance)) break;
            if (XwGameUtils::RandomRange(0, 1)) {
                TipAt(attacker, "BATTLE_GOOD_HIT_STRENGTHENS");
                Raise(attacker, Atk);
            } else HealAndReport(attacker, share * float(attacker.GetDefaultHp()), "BATTLE_GOOD_HIT_HEALS");
            break;
        }
        case SkySkin:  // draws a random number on every hit
            if (Chance(Arg(SkySkin, 1)) && powered) Give(target, Status::Flinch, attacker, 1, 1);
            break;
        case UltimateKick:
            if (!powered || !Chance(Arg(UltimateKick, 3))) break;
            TriggerTip(attacker);
            Raise(attacker, Atk);
            Raise(attacker, SpA);
            break;
        case InfinitySea:
            if (!powered || element != E_WATER || !Chance(Arg(InfinitySea, 2))) break;
            TriggerTip(attacker);
            Lower(target, Def, 1, attacker);
            Lower(target, SpD, 1, attacker);
            break;
        case UltimateSun:
            if (powered && element == E_FIRE && Chance(Arg(UltimateSun, 2))) {
                TriggerTip(attacker);
                Give(target, Status::Confused, attacker);
            }
            break;
        case OmegaStream:
            if (powered && element == E_ELECTRIC && Chance(Arg(OmegaStream, 1))) {
                TriggerTip(attacker);
                Give(target, Status::Paralysis, attacker);
            }
            break;
        case UltimateLight:
            if (powered && !OneOf(element, E_DRAGON, E_STEEL) && Chance(Arg(UltimateLight, 2))) {
                TriggerTip(attacker);
                Give(target, Status::Confused, attacker);
            }
            break;
        case UltimateWaterGun:
            if (powered && !OneOf(element, E_DRAGON, E_WATER) && Chance(Arg(UltimateWaterGun, 2))) {
                TriggerTip(attacker);
                Give(target, Status::Flinch, attacker, 1, 1);
            }
            break;
        case PsychicPower:
            if (powered && element == E_PSYCHIC && Chance(Arg(PsychicPower, 1))) {
                TriggerTip(attacker);
                Give(target, Status::Poison, attacker);
            }
            break;
        case InfinitySleep:
            if (powered && hit.m_damage > 0 && Chance(Arg(InfinitySleep, 0))) {
                TriggerTip(attacker);
                Give(target, Status::Sleep, attacker);
            }
            break;
    }
    // clang-format on
}

bool XwCharacteristicMgr::DoBeHitCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target) {
    XwBullet::Info& hit = *bullet.GetInfo();
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const Ref<Creature> attacker = hit.m_owner;
    if (attacker == &target) return false;  // hits itself in confusion
    const int ability = AbilityOf(attacker);
    if (IsIgnoreBeHitterCharacteristic(ability) || XwSkillInfo::IsIgnoreBeHitterCharacteristic(move.m_id)) return false;
    if (ability == Prankster && move.m_classType == Class::E_STATUS && target.IsContainElementType(E_DARK))
        return TipAt(target, "BATTLE_USELESS_AGAINST");

    bool cancel = Row([&] { return TargetAbility(hit, target, AbilityOf(target)); });
    if (XwSkillInfo::IsLimittheirType(move.m_id) && target.m_playerEntity->IsOursideExistCharacteristic(AromaVeil))
        cancel = TipAt(target, "BATTLE_SCENT_KEEPS_FREE");
    if (move.HasMode(Mode::E_MEELEE_ATK) && ability == PoisonTouch && Chance(0.3f)) {
        TipAt(attacker, "BATTLE_POISONED_CLAWS");
        Give(target, Status::Poison, attacker);
    }
    if (!cancel && attacker && !attacker->IsDead()) Row([&] { AttackerAbility(hit, target, *attacker, ability); });
    return cancel;
}

bool XwCharacteristicMgr::DoDebuffHitCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    switch (AbilityOf(target)) {
        case Overcoat: return XwSkillInfo::IsPowderType(move.m_id) && TipAt(target, "BATTLE_POWDER_STAYS_OUT");
        case Soundproof: return move.HasMode(Mode::E_SOUND) && TipAt(target, "BATTLE_HEARS_NOTHING");
        case MotorDrive:
            if (hit.m_elementType != E_ELECTRIC) return false;
            TipAt(target, "BATTLE_CHARGED_AND_FASTER");
            Raise(target, Spe);
            return true;
    }
    return false;
}

bool XwCharacteristicMgr::DoBeHittedMissCharacteristicProc(XwBullet&, XwCharacterEntity& target) {
    if (AbilityOf(target) == AuroraShield)
        Row([&] {
            HealAndReport(target, Arg(AuroraShield, 0) * float(target.GetDefaultHp()), "BATTLE_GOOD_DODGE_HEALS");
        });
    return false;
}
