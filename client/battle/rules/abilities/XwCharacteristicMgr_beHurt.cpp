// Abilities that take effect after a hit has done damage: first those of the target, then those of the attacker.
#include "BattleRules.h"
#include "XwBattleDataMgr.h"
#include "XwBullet.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

static void RaiseEither(Creature& who, Stat one, Stat other) { Raise(who, Chance(0.5f) ? one : other); }

// Deals part of the damage back to the attacker.
static void StrikeBack(const char* key, Creature& target, Who attacker, float damage) {
    Tip(key, target);
    AddHp(attacker, -damage);
}

static void TargetAbility(const XwBullet::Info& hit, Creature& target, float damage, float factor, int ability) {
    const Ref<Creature>& attacker = hit.m_owner;
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const int element = move.m_elementType;
    const bool touches = move.HasMode(XwSkillInfo::MoveMode::E_MEELEE_ATK), hurt = damage > 0;
    const float full = float(target.GetDefaultHp());
    // clang-format off
    switch (ability) {
        case Aftermath:
            if (!attacker || !touches || !target.IsDead() || XwBattleDataMgr::IsCurrExistCharacteristic(Damp)) break;
            TipAt(target, "BATTLE_LAST_BLOW_BACK");
            Lose(attacker, 0.25f);
            break;
        case Illusion: target.RecoverAvatarForIllusion(); break;
        case Stamina:
            if (!attacker || target.IsDead() || attacker->IsExistBuffer(Status::Confused) ||
                XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(attacker) || !target.CanRise(Def))
                break;
            TipAt(target, "BATTLE_HITS_TOUGHEN");
            Raise(target, Def);
            break;
        case HollowLord: {
            const float chance = Arg(HollowLord, 0), share = Arg(HollowLord, 1);
            if (Chance(chance)) {
                TipAt(target, "BATTLE_SHARES_ITS_PAIN");
                AddHp(attacker, -share * damage);
            }
            break;
        }
        case FireCircle:
            if (target.HpPercent() > Arg(FireCircle, 0)) break;
            TipAt(target, "BATTLE_FIRE_RING_BURNS");
            Give(attacker, Status::Burn, target, -1, 1);
            break;
        case ExtremeCold:
            if (Chance(Arg(ExtremeCold, 0))) {
                TipAt(target, "BATTLE_TOUCH_FREEZES");
                Give(attacker, Status::Freeze, target, -1, 1);
            }
            break;
        case MetalAttraction:
            if (OneOf(element, E_ROCK, E_GROUND, E_STEEL) || !attacker || attacker->IsDead() ||
                XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(MetalAttraction))
                break;
            Lose(attacker, Arg(MetalAttraction, 0));
            Tip("BATTLE_SUCKS_SOMETHING_OFF", target, attacker);
            break;
        case ET: if (Chance(Arg(ET, 0))) Lower(attacker, XwGameUtils::Random(2) ? SpA : Atk, 1, target); break;
        case WaterMan: {
            const float amount = Arg(WaterMan, 0) * full;
            if (element != E_WATER) break;
            Raise(target, SpA);
            HealAndReport(target, amount, "BATTLE_WATER_HEALS");
            break;
        }
        case DefensiveArray:
            if (hit.m_isHitVitalpart) {
                Tip("BATTLE_CLOSES_RANKS", target);
                Raise(target, Def);
            }
            break;
        case PsychicInduction:
            if (OneOf(element, E_PSYCHIC, E_DARK, E_FAIRY)) {
                Tip("BATTLE_FELT_IT_COMING", target);
                Raise(target, Eva);
            }
            break;
        case SuperShield: {
            const float hits = Arg(SuperShield, 0), amount = Arg(SuperShield, 1) * full;
            if (float(target.Count(SuperShield)) < hits) break;
            target.Count(SuperShield) = 0;
            HealAndReport(target, amount, "BATTLE_HAD_ENOUGH");
            Raise(target, SpD);
            break;
        }
        case BurstArmor: {
            const float amount = Arg(BurstArmor, 0) * full;
            if (factor > 1) break;
            HealAndReport(target, amount, "BATTLE_SHELL_SWELLS");
            Raise(target, Def);
            break;
        }
        case MercuryArmor:
            if (!OneOf(element, E_FIRE, E_GROUND, E_FIGHTING) || target.Count(MercuryArmor) < 1) break;
            Tip(element == E_FIRE ? "BATTLE_MELTS_AND_CALMS" : "BATTLE_MELTS_AND_HARDENS", target);
            Raise(target, element == E_FIRE ? SpD : Def);
            --target.Count(MercuryArmor);
            break;
        case StrongFireHeart:
            if (!touches) break;
            StrikeBack("BATTLE_FIRE_WITHIN", target, attacker, Arg(StrongFireHeart, 0) * damage);
            Give(attacker, Status::Burn, target);
            break;
        case FogReflect:
            if (hurt && factor > 1) StrikeBack("BATTLE_PAIN_GIVEN_BACK", target, attacker, Arg(FogReflect, 0) * damage);
            break;
        case BraveShield:
            if (hurt) StrikeBack("BATTLE_SHIELD_PUSHES_BACK", target, attacker, Arg(BraveShield, 0) * damage);
            break;
        case DragonScaleArmor: {
            const float share = Arg(DragonScaleArmor, 0);
            if (hurt && share > 0) {
                TriggerTip(target);
                Lose(attacker, share);
            }
            break;
        }
        case FogShadow:
            if (hurt && Chance(Arg(FogShadow, 0))) {
                Tip("BATTLE_FOG_BLINDS", target);
                Lower(attacker, Acc, 1, target);
            }
            break;
        case VineArmor:
            if (hurt && Chance(Arg(VineArmor, 0))) {
                Tip("BATTLE_VINES_ENTANGLE", target);
                Give(attacker, Status::PartiallyTrapped, target);
            }
            break;
        case ElectricNet:
            if (hurt && Chance(Arg(ElectricNet, 0))) {
                Tip("BATTLE_NET_NUMBS", target);
                Give(attacker, Status::Paralysis, target, -1, 1);
            }
            break;
        case WindArmor:
            if (hurt && Chance(Arg(WindArmor, 1))) {
                Tip("BATTLE_WIND_HELPS_DODGE", target);
                Raise(target, Eva);
            }
            break;
        case StealBody:
            if (hurt && Chance(Arg(StealBody, 1))) {
                Tip("BATTLE_KNOCKS_HARDEN", target);
                RaiseEither(target, Def, SpD);
            }
            break;
        case RockArmor:
            if (hurt && Chance(Arg(RockArmor, 1))) {
                Tip("BATTLE_ONE_MORE_LAYER_OF_STONE", target);
                RaiseEither(target, Def, SpD);
            }
            break;
        case IceGuard:
            if (hurt && OneOf(hit.m_elementType, E_ROCK, E_FIRE, E_STEEL) && Chance(Arg(IceGuard, 1))) {
                Tip("BATTLE_FROST_IS_SLIPPERY", target);
                Raise(target, Eva);
            }
            break;
        case UltimateKick: {
            const float share = Arg(UltimateKick, 2);
            if (hurt && !target.IsDead()) {
                TriggerTip(target, "BATTLE_DLG_RECOVER_HP");
                Heal(target, share);
            }
            break;
        }
        case DESTINY_FALL: {
            const float chance = Arg(DESTINY_FALL, 2), share = Arg(DESTINY_FALL, 3);
            if (!target.IsDead() && Chance(chance)) {
                TriggerTip(target);
                Heal(target, share);
            }
            break;
        }
        case SOLID_SHELL:
            if (target.IsDead() || !Chance(Arg(SOLID_SHELL, 1))) break;
            TriggerTip(target);
            Raise(target, Def);
            Raise(target, SpD);
            break;
    }
    // clang-format on
}

static void AttackerAbility(const XwBullet::Info& hit, Creature& target, Creature& attacker, float damage,
                            int ability) {
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const int element = move.m_elementType, bulletElement = hit.m_elementType;
    const bool hurt = damage > 0;
    // clang-format off
    switch (ability) {
        case Moxie:
            if (target.IsDead()) {
                TipAt(attacker, "BATTLE_WIN_GOES_TO_ITS_HEAD");
                Raise(attacker, Atk);
            }
            break;
        case EvilPower:
            if (!target.IsDead()) break;
            TipAt(attacker, "BATTLE_WINS_OF_COURSE");
            Raise(attacker, Atk);
            Raise(attacker, SpA);
            break;
        case DarkPower: {
            const float amount = Arg(DarkPower, 0) * damage;
            Tip("BATTLE_TAKES_STRENGTH", attacker);
            AddHp(attacker, amount);
            break;
        }
        case FriedBird:
            if (!hit.m_isHitVitalpart) break;
            Tip("BATTLE_CRITICAL_CHEERS", attacker);
            Raise(attacker, XwGameUtils::Random(2) ? SpA : Atk);
            break;
        case ShadowBurst: {
            const float amount = Arg(ShadowBurst, 0) * damage;
            if (!OneOf(element, E_FIGHTING, E_DARK)) break;
            HealAndReport(attacker, amount, "BATTLE_SHADOW_GIVES_BACK");
            break;
        }
        case GhostDetection:
            if (move.m_skillPower <= 0 || !HasElement(target, E_GHOST) || !Chance(Arg(GhostDetection, 0))) break;
            Tip("BATTLE_IS_WATCHED", target);
            Lower(target, SpD);  // as if by the target itself, so that no ability blocks it
            target.Count(GhostDetection) = 1;
            break;
        case WindInfiltrator:
            if (hurt && Chance(Arg(WindInfiltrator, 0))) {
                Tip("BATTLE_KNOWS_THE_WIND", attacker);
                Raise(attacker, Crit);
            }
            break;
        case WindExplosion:
            if (hurt && OneOf(bulletElement, E_FLYING, E_FIGHTING, E_DARK, E_FIRE) && Chance(Arg(WindExplosion, 1))) {
                Tip("BATTLE_HOT_WIND_BURNS", attacker);
                Give(target, Status::Burn, attacker);
            }
            break;
        case StormAim:
            if (hurt && bulletElement == E_STEEL && Chance(Arg(StormAim, 1))) {
                Tip("BATTLE_AIMS_BETTER", attacker);
                Raise(attacker, Acc);
            }
            break;
        case StealPower:
            if (hurt && Chance(Arg(StealPower, 0))) {
                Tip("BATTLE_SPARKS_FLY", attacker);
                RaiseEither(attacker, Atk, SpA);
            }
            break;
        case GroundExplosion:
            if (hurt && Chance(Arg(GroundExplosion, 0))) {
                Tip("BATTLE_FIRM_FOOTING", attacker);
                RaiseEither(attacker, Atk, SpA);
            }
            break;
        case MaximunPower:
            if (hurt && attacker.HpPercent() < Arg(MaximunPower, 0) && Chance(Arg(MaximunPower, 2))) {
                TriggerTip(attacker);
                Give(target, Status::Burn, attacker);
            }
            break;
        case ChaosClamp:
            if (Chance(Arg(ChaosClamp, 2))) {
                TriggerTip(attacker);
                Give(target, Status::Confused, attacker);
            }
            break;
        case GHOST_SHADOW:
            if (Chance(Arg(GHOST_SHADOW, 1))) {
                TriggerTip(attacker);
                Give(target, Status::Confused, attacker);
            }
            break;
        case SPIRIT_FORCE:
            if (Chance(Arg(SPIRIT_FORCE, 1))) {
                TriggerTip(attacker);
                Give(target, Status::Flinch, attacker, 1);
            }
            break;
        case BLIND_SMOKE: Give(hit.m_targetEntity, Status::Blind, attacker, 2, Arg(BLIND_SMOKE, 0)); break;
        case CRAZY_PURSUIT: {
            const float chance = Arg(CRAZY_PURSUIT, 0), amount = Arg(CRAZY_PURSUIT, 1) * damage;
            if (target.IsDead() || !Chance(chance)) break;
            TriggerTip(attacker);
            Tip("BATTLE_HIT_ONCE_MORE", target);
            target.DecCurrHp(amount);
            break;
        }
        case PLACATE_SONG: {
            const float chance = Arg(PLACATE_SONG, 0), value = Arg(PLACATE_SONG, 1);
            if (target.IsDead() || !hit.m_isFirstOne || !Chance(chance)) break;
            TriggerTip(attacker, "BATTLE_DLG_TRIG_PLACATE_SONG");
            target.RemoveAllAbilityLvUpBuffs();
            Give(attacker, Status::PlacateSong, attacker, 2, value);
            break;
        }
        case ACIDITY_CORRODE:
            if (!Chance(Arg(ACIDITY_CORRODE, 4))) break;
            TriggerTip(attacker);
            Lower(target, Def, 1, attacker);
            Lower(target, SpD, 1, attacker);
            break;
    }
    // clang-format on
}

bool XwCharacteristicMgr::DoBeHurtCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target, float damage,
                                                     float factor) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    ++target.Count(SuperShield);
    if (hit.m_owner == &target) return false;  // hits itself in confusion
    Row([&] { TargetAbility(hit, target, damage, factor, AbilityOf(target)); });
    if (const Ref<Creature> attacker = hit.m_owner; attacker && !attacker->IsDead())  // some moves arrive late
        Row([&] { AttackerAbility(hit, target, *attacker, damage, AbilityOf(attacker)); });
    return false;
}
