// How abilities of both sides change the numbers of a hit, in the order in which they apply. Don't reorder them: all
// clients of a live fight must draw the same random numbers.
#include "XwAttackCntx_build.h"
#include "XwBattlePlayerEntity.h"
#include "XwCommonRangeEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwVNElementCntx.h"
#include "move_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Class = XwSkillInfo::ClassType;
using Gear = XwItem::EquipmentType;

// ---- Before the move hits

bool XwCommonRangeEntity::IsTriggedSpiritCapture() {
    if (GetCharacteristicId() != SpiritCapture || m_currUseSkillInfo->m_classType != Class::E_STATUS) return false;
    return Row([&] { return Chance(Arg(SpiritCapture, 0)); }) && TipAt(*this, "BATTLE_SPIRIT_CAUGHT");
}

// Some abilities and items repeat the move; Mischief makes it less accurate.
XwCommonRangeEntity::Rounds XwCommonRangeEntity::GetRounds(const XwSkillInfo& copy) {
    const int ability = GetCharacteristicId();
    const bool isStatus = copy.m_classType == Class::E_STATUS;
    Rounds rounds;
    if (ability == SpacePower && !isStatus) {
        if (Chance(Arg(SpacePower, 0))) {
            TipAt(*this, "BATTLE_TWISTS_SPACE");
            rounds = {.count = 2, .secondDamage = Arg(SpacePower, 1)};
        }
    } else if (IsTriggedSpiritCapture()) {
        rounds.count = 2;
    } else if (ability == Mischief) {
        if (copy.m_skillPower <= 0) return rounds;
        const float loss = Arg(Mischief, 1);
        TipAt(*this, "BATTLE_FOOLS_AROUND", *this, loss * 100);
        rounds.hitFactor = 1 - loss;
    } else if (GetEquipmentType() == Gear::E_HAND_SCROLL && !isStatus && Chance(EquipmentPara(0))) {
        TipAt(*this, "BATTLE_SCROLL_HITS_AGAIN");
        rounds = {.count = 2, .secondPower = EquipmentPara(1)};
    }
    return rounds;
}

float XwCommonRangeEntity::GetStrengthFactor(const XwSkillInfo& copy) {
    if (copy.m_skillPower <= 0) return 1;
    const int ability = GetCharacteristicId();
    if (OneOf(ability, SPIRIT_FORCE, SON_OF_WEATHER, GHOST_SHADOW, BLIND_SMOKE, CRAZY_PURSUIT, PLACATE_SONG,
              SOLID_SHELL, SHAKE_STUN, ACIDITY_CORRODE) &&
        Chance(Arg(ability, ability == CRAZY_PURSUIT ? 4 : 3)) && IsContainElementType(copy.m_elementType)) {
        TriggerTip(*this);
        Raise(*this, Atk);
        Raise(*this, SpA);
    }
    float factor = 1;
    for (const int type : {Status::PlacateSong, Status::Mercy})
        if (const auto status = FindBuffer(type); status && status->m_turnCount == 2) {
            TriggerTip(*this, "BATTLE_DLG_POWER_UP");
            factor += status->m_buffValue;
        }
    if (ability == PRISM_CORE && copy.m_classType == Class::E_SPECIAL) {
        TriggerTip(*this, "BATTLE_DLG_POWER_UP");
        factor += Arg(PRISM_CORE, 0);
    }
    return factor;
}

// ---- While XwAttackCntx::Create computes the numbers

void XwAttackBuild::TargetFireAbility() {
    // clang-format off
    switch (target.GetCharacteristicId(attacker)) {
        case Heatproof:
            cntx.m_strength *= 0.5f;
            TipAt(target, "BATTLE_HEAT_IS_HALVED");
            break;
        case DrySkin: cntx.m_strength *= 1.25f; break;
    }
    // clang-format on
}

void XwAttackBuild::AttackerAbility() {
    const int ability = AbilityOf(attacker);
    const auto arg = [&](int k) { return Arg(ability, k); };
    const auto is = [&](auto... elements) { return OneOf(element, elements...); };
    const auto isOwn = [&](auto... elements) {
        return OneOf(element, elements...) && attacker.IsContainElementType(element);
    };
    const bool powered = move.m_skillPower > 0, attack = move.m_classType != Class::E_STATUS,
               critical = bullet.m_isHitVitalpart;
    const auto hurts = [&] { return cntx.m_strength > 0; };
    const auto hits = [&] { return cntx.m_strength > 0 && attack; };
    const auto hp = [&] { return attacker.HpPercent(); };
    const auto hasPoison = [&] { return attacker.IsExistBuffer(Status::Poison); };
    const auto targetHasAilment = [&] {
        return target.IsExistBuffer(Status::Poison) || target.IsExistBuffer(Status::Sleep) ||
               target.IsExistBuffer(Status::Paralysis);
    };
    const auto tell = [&](const char* line) {
        if (line) Tip(line, attacker);
    };

    // Most rows raise power or strength by a share and print a line. k is the index of the ability's argument.
    const auto scalePower = [&](bool holds, const char* line = nullptr, int k = 0) {
        if (holds) {
            this->power *= arg(k) + 1;
            tell(line);
        }
    };
    const auto addPower = [&](bool holds, const char* line) {
        if (holds) {
            this->power += arg(0);
            tell(line);
        }
    };
    const auto damage = [&](bool holds, const char* line = nullptr, int k = 0) {
        if (holds) {
            cntx.m_strength *= arg(k) + 1;
            tell(line);
        }
    };
    const auto withShare = [&](int k, const char* line) { TipAt(attacker, line, attacker, arg(k) * 100); };
    const auto times = [&](bool holds, float factor) {
        if (holds) {
            cntx.m_strength *= factor;
            TriggerTip(attacker, "BATTLE_DLG_DMG_UP");
        }
    };
    // Replaces the usual factor of 1.5 for a move of the attacker's own element.
    const auto stab = [&](bool holds, const char* line, int k = 0) {
        if (holds) {
            cntx.m_strength *= arg(k) / 1.5f;
            tell(line);
        }
    };

    // Whether the previous move wasn't a psychic one. The last entry of the history is the present move.
    const auto lastWasNotPsychic = [&] {
        const auto& used = attacker.m_historySkillList;
        if (used.size() < 2) return false;
        const auto before = XwSkillDataMgr::GetActiveSkillInfo(used[used.size() - 2].UseSkillId);
        return before && before->m_elementType != E_PSYCHIC;
    };

    Row([&] {
        // clang-format off
        switch (ability) {
            case Overgrow: if (is(E_GRASS) && hp() <= 0.33f) this->power *= 1.5f; break;
            case Blaze: if (is(E_FIRE) && hp() <= 0.33f) this->power *= 1.5f; break;
            case Torrent: if (is(E_WATER) && hp() <= 0.33f) this->power *= 1.5f; break;
            case Swarm: if (is(E_BUG) && hp() <= 0.33f) this->power *= 1.5f; break;

            case SkyLord: scalePower(is(E_FLYING)); break;
            case RisingStar:
                if (is(E_NORMAL)) {
                    scalePower(true);
                    withShare(0, "BATTLE_STARLIGHT_FALLS");
                }
                break;
            case SandstormPower:
                if (WeatherNow() == BWSandstorm && powered && is(E_ROCK, E_DARK)) {
                    scalePower(true);
                    withShare(0, "BATTLE_SAND_PUSHES");
                }
                break;
            case SkySkin:
                if (is(E_NORMAL) && powered) {
                    scalePower(true);
                    withShare(0, "BATTLE_RIDES_THE_WIND");
                }
                break;
            case Mischief: scalePower(true); break;
            case PrimitiveFierce: scalePower(attack); break;
            case KillingInstinct: scalePower(true); break;
            case Tester: scalePower(powered && hasPoison(), "BATTLE_POISONED_AND_KEENER"); break;
            case GladKill: scalePower(powered && targetHasAilment(), "BATTLE_PICKS_THE_ILL"); break;
            case Concentrated: scalePower(powered && HasElement(target, E_DARK), "BATTLE_SEES_AT_NIGHT"); break;
            case SuperBlasting: scalePower(is(E_PSYCHIC) && powered && lastWasNotPsychic(), "BATTLE_CHANGES_ITS_MIND"); break;
            case SuperInvasion: scalePower(is(E_PSYCHIC) && powered, "BATTLE_DREAM_SPREADS"); break;
            case RockDragonSoul: scalePower(powered && HasElement(target, E_DRAGON), "BATTLE_KEEN_ON_SCALES", 1); break;
            case EarthBurst: scalePower(is(E_FIGHTING) && powered, "BATTLE_STAMPS_ITS_FEET"); break;
            case SkyThunder: scalePower(is(E_ELECTRIC) && powered, "BATTLE_SKY_THUNDER_HELPS"); break;
            case FerociousStar: scalePower(powered && HasElement(target, E_BUG), "BATTLE_KEEN_ON_BUGS"); break;
            case StrongFireBugs: scalePower(is(E_BUG, E_FIRE) && powered, "BATTLE_WINGS_ON_FIRE"); break;
            case StrongFireCross: scalePower(is(E_ICE) && powered, "BATTLE_ICE_TURNS_FIRE"); break;
            case FogAffine: addPower(is(E_ELECTRIC, E_WATER) && powered, "BATTLE_FOG_HELPS"); break;
            case ColdWave: addPower(hurts() && is(E_ICE), "BATTLE_STRIKES_COLD"); break;

            case ReleasePower: damage(is(E_PSYCHIC) && hp() <= arg(0), nullptr, 1); break;
            case StarLight:
                if (is(E_GHOST, E_PSYCHIC) && XwVNElementCntx::GetElementFactor(attacker, move, target) <= 1) {
                    damage(true);
                    withShare(0, "BATTLE_STARLIGHT_HELPS");
                }
                break;
            case SharkPower:
                if (hp() <= arg(0) && critical) {
                    damage(true, nullptr, 1);
                    withShare(1, "BATTLE_SMELLS_WEAK_SPOT");
                }
                break;
            case ForestPower: damage(is(E_GRASS) && powered, "BATTLE_GRASS_HELPS"); break;
            case Photosynthesis: damage(hurts() && Sunny(), "BATTLE_SUN_HELPS"); break;
            case WindExplosion: damage(hurts() && is(E_FLYING, E_FIGHTING, E_DARK, E_FIRE), "BATTLE_STIRS_HOT_WIND"); break;
            case StormAim: damage(hurts() && is(E_STEEL), "BATTLE_TAKES_AIM"); break;
            case GroundExplosion: damage(hits(), "BATTLE_GROUND_HELPS"); break;
            case MagicWind: damage(hits(), "BATTLE_ODD_WIND_HELPS"); break;
            case MagicExplosion: damage(hurts() && is(E_FAIRY), "BATTLE_LIGHT_FLASHES"); break;
            case CrackThorn: damage(hits(), "BATTLE_CRACK_HELPS"); break;
            case CrackMourning: damage(hits() && is(E_GROUND), "BATTLE_MAKES_EARTH_CRY"); break;
            case PoisonCorrode: damage(hits(), "BATTLE_SOUR_MOVE"); break;
            case PoisonOsmosis: damage(hits() && is(E_POISON), "BATTLE_POISON_GOES_DEEPER"); break;
            case BugsSinging: damage(hits() && is(E_BUG), "BATTLE_STRIKES_SINGING"); break;
            case BugsInfiltrator: damage(hits(), "BATTLE_SLIPS_THROUGH_GAP"); break;
            case BugsZone: damage(hits() && is(E_BUG), "BATTLE_BUGS_HELP"); break;
            case IceStorm: damage(hits() && is(E_ICE), "BATTLE_BRINGS_ICE_WIND"); break;
            case LightingStorm: damage(hits() && is(E_ELECTRIC), "BATTLE_BRINGS_THUNDERSTORM"); break;
            case FireStorm: damage(hits() && is(E_FIRE), "BATTLE_BRINGS_FIRE_RAIN"); break;
            case ElectricNet: damage(hits() && is(E_ELECTRIC), "BATTLE_NET_CARRIES_THUNDER", 1); break;
            case DragonSkin: damage(hits() && is(E_DRAGON), "BATTLE_SCALES_STAND_UP", 1); break;

            case BestBody: stab(isOwn(E_FIGHTING), "BATTLE_GOOD_BUILD"); break;
            case DarkBefall: stab(isOwn(E_DRAGON), "BATTLE_POUNCES_WITH_NIGHT", 1); break;
            case FireAuras: stab(isOwn(E_DRAGON), "BATTLE_POUNCES_WITH_FIRE", 1); break;
            case LiquidMetal:
                if (!isOwn(E_STEEL)) break;
                stab(true, "BATTLE_IRON_FLOWS");
                if (XwSkillInfo::IsPunchType(move.m_id)) cntx.m_strength *= arg(0) / 1.5f * 1.4f;
                break;
            case MaxLimitSound: stab(isOwn(E_FAIRY), "BATTLE_HIGHEST_NOTE", 1); break;
            case MaxLimitCombat: stab(isOwn(E_FIGHTING), "BATTLE_BEST_KEPT_SKILL", 1); break;
            case GodGift: stab(isOwn(E_DARK, E_NORMAL), "BATTLE_GIFT_OF_HEAVEN"); break;
            case UltimaDefend: stab(isOwn(E_NORMAL), "BATTLE_GUARDS_AND_HITS"); break;
            case DestroyHalo: stab(isOwn(E_WATER), "BATTLE_WATER_RING_SPINS"); break;
            case UltimaWave: stab(isOwn(E_WATER), "BATTLE_GREAT_WAVE"); break;
            case UltimaBind: stab(isOwn(E_FLYING), "BATTLE_KNOTS_IN_THE_WIND", 1); break;
            case UltimaSecret: stab(isOwn(E_FAIRY), "BATTLE_WORDS_IN_THE_LIGHT"); break;
            case UltimaGas: stab(isOwn(E_PSYCHIC), "BATTLE_BREATHES_A_DREAM"); break;
            case UltimaMetal: stab(isOwn(E_STEEL), "BATTLE_POLISHED"); break;
            case UltimalWing: stab(isOwn(E_DRAGON, E_GHOST), "BATTLE_SPREADS_ITS_WINGS", 1); break;
            case UltimalClaw: {
                stab(isOwn(E_DARK, E_ICE), "BATTLE_SHOWS_ITS_CLAWS");
                if (!attack) break;
                const Stat stat = Chance(0.5f) ? Spe : Crit;
                Raise(attacker, stat, 1, attacker, 0.5f);
                break;
            }
            case UltimalSwallow: stab(isOwn(E_DRAGON, E_FLYING), "BATTLE_OPENS_ITS_MOUTH"); break;
            case UltimalSolar:
                stab(isOwn(E_STEEL, E_PSYCHIC), "BATTLE_BRIGHT_AS_NOON", 3);
                if (is(E_DARK)) this->power *= 1.5f;
                break;
            case UltimalLunar:
                stab(isOwn(E_GHOST, E_PSYCHIC), "BATTLE_QUIET_AS_MIDNIGHT", 3);
                if (is(E_FAIRY)) this->power *= 1.5f;
                break;
            case UltimalKill: stab(isOwn(E_DARK, E_FLYING), "BATTLE_WATCHES_FROM_THE_SKY"); break;
            case UltimalThor: stab(isOwn(E_GHOST, E_ELECTRIC), "BATTLE_DRUM_OF_HEAVEN", 2); break;
            case UltimalBlood:
                stab(isOwn(E_GRASS, E_STEEL), "BATTLE_LEAVES_LIKE_IRON", 3);
                if (is(E_DRAGON)) this->power *= 1.5f;
                break;

            case Sniper: if (critical) cntx.m_strength *= 1.5f; break;
            case Reckless: if (move.HasMode(XwSkillInfo::MoveMode::E_THORNS)) this->power *= 1.2f; break;
            case QuickSand: if (is(E_ROCK, E_GROUND, E_STEEL)) this->power *= 1.2f; break;
            case UltimalWormhole:
                if (attacker.FindExpceptionDebuffer()) {
                    cntx.m_strength *= 1.3f;
                    Tip("BATTLE_ILL_HITS_HARDER", attacker);
                }
                break;
            case MaximunPower:
                if (is(E_FIRE) && hp() < arg(0)) {
                    this->power *= arg(1);
                    TriggerTip(attacker, "BATTLE_DLG_DMG_UP");
                }
                break;
            case TornadoSand:
                if (hits() && is(E_ROCK)) {
                    times(true, arg(0));
                    Raise(attacker, Crit);
                }
                break;
            case InfinitySea: if (hits() && is(E_WATER)) times(true, arg(1)); break;
            case UltimateSun: if (hits() && is(E_FIRE)) times(true, arg(1)); break;
            case OmegaStream: if (hits() && is(E_FLYING, E_DRAGON)) times(true, arg(0)); break;
            case UltimateLight:
            case UltimateWaterGun:
                if (hits() && Chance(arg(0))) {
                    Raise(attacker, Spe);
                    TriggerTip(attacker);
                }
                break;
            case UltimatePunch: {
                if (!hurts() || !XwSkillInfo::IsPunchType(move.m_id)) break;
                const float chance = arg(1);
                punchPower = arg(0) + 1;
                if (Chance(chance)) {
                    Raise(attacker, Atk);
                    Raise(attacker, SpA);
                }
                TriggerTip(attacker, "BATTLE_DLG_DMG_UP");
                break;
            }
            case PowerBurst: {
                if (!powered) break;
                const float more = arg(1);
                this->power *= arg(0);
                if (!bullet.m_buffInfoList.empty()) this->power += more;
                TriggerTip(attacker, "BATTLE_DLG_DMG_UP");
                break;
            }
        }
        // clang-format on
    });
}

void XwAttackBuild::Atmosphere() {
    if (!HasElement(attacker, E_DARK) || bullet.m_skillPower <= 0) return;
    for (const auto& creature : XwBattleDataMgr::GetEntityListByCharacteristic(FierceAtmosphere)) {
        if (creature->Count(FierceAtmosphere) <= 0) continue;
        Row([&] {
            power *= Arg(FierceAtmosphere, 1) + 1;
            Tip("BATTLE_STUFFY_AIR_HELPS", attacker);
        });
        return;
    }
}

void XwAttackBuild::TargetAbility() {
    const int ability = target.GetCharacteristicId(attacker);
    const bool powered = move.m_skillPower > 0, attack = move.m_classType != Class::E_STATUS,
               hurts = cntx.m_strength > 0;
    const auto is = [&](auto... elements) { return OneOf(element, elements...); };
    const auto lessDamage = [&](bool holds, int k, const char* line) {
        if (holds) {
            cntx.m_strength *= 1 - Arg(ability, k);
            Tip(line, target, attacker);
        }
    };
    Row([&] {
        // clang-format off
        switch (ability) {
            case ThickFat: if (is(E_ICE, E_FIRE)) power *= 0.5f; break;
            case GrassPelt:
                if (!XwFieldBufferMgr::Instance->IsExistBuffer(XwFieldBufferMgr::XwFieldBuffer_GrassyTerrain)) break;
                defence = 1.5f;
                Tip("BATTLE_GRASS_SOFTENS", attacker);
                break;
            case KillingInstinct: power *= Arg(KillingInstinct, 1) + 1; break;
            case RockDragonSoul:
                if (is(E_FIGHTING, E_GROUND, E_STEEL, E_ICE, E_DRAGON, E_FAIRY)) power *= Arg(RockDragonSoul, 0);
                break;
            case IceGuard: lessDamage(hurts && powered && is(E_ROCK, E_FIRE, E_STEEL), 0, "BATTLE_ICE_SHIELDS"); break;
            case MagicWind: lessDamage(hurts && attack && is(E_ELECTRIC, E_GRASS), 1, "BATTLE_ODD_WIND_SHIELDS"); break;
            case CrackThorn: lessDamage(hurts && attack && is(E_FLYING, E_FAIRY), 1, "BATTLE_CRACK_SHIELDS"); break;
            case PoisonCorrode: lessDamage(hurts && attack && is(E_WATER, E_ROCK), 1, "BATTLE_SOURNESS_SHIELDS"); break;
            case DragonSkin: lessDamage(hurts && attack && is(E_ICE, E_FAIRY, E_DRAGON), 0, "BATTLE_SCALES_SHIELD"); break;
            case PoseidonSoul:
                if (hurts && powered) {
                    cntx.m_strength *= 1 - Arg(PoseidonSoul, 1);
                    TriggerTip(target, "BATTLE_DLG_DMG_OPP");
                }
                break;
            case FireAuras:
                cntx.m_strength *= 0.5f;
                Tip("BATTLE_FIRE_RING_SHIELDS", target);
                break;
            case UltimaDefend:
                if (attack) {
                    cntx.m_strength *= 0.6f;
                    TipAt(target, "BATTLE_TAKES_IT_STEADILY");
                }
                break;
        }
        // clang-format on
    });
}

void XwAttackBuild::ElectricAura() {
    if (element == E_ELECTRIC && XwBattleDataMgr::IsCurrExistCharacteristic(ElectricField))
        Row([&] { power *= Arg(ElectricField, 0) + 1; });
}

void XwAttackBuild::FairyAura() {
    if (!XwBattleDataMgr::IsCurrExistCharacteristic(ElfSpace)) return;
    Row([&] {
        const float stronger = Arg(ElfSpace, 0), safer = Arg(ElfSpace, 1);
        if (attacker.IsContainElementType(E_FAIRY)) cntx.m_strength *= stronger + 1;
        if (target.IsContainElementType(E_FAIRY)) cntx.m_strength *= 1 - safer;
    });
}

void XwAttackBuild::SameElement() {
    const bool attack = move.m_classType != Class::E_STATUS;
    const auto is = [&](auto... elements) { return OneOf(element, elements...); };
    float& factor = cntx.m_stab = 1.5f;
    const auto tell = [&](bool holds = true) {
        if (holds) TriggerTip(attacker, "BATTLE_DLG_DMG_UP");
    };
    Row([&] {
        const int ability = AbilityOf(attacker);
        // clang-format off
        switch (ability) {
            case Adaptability: factor = 2; break;
            case DragonSoul: factor = Arg(DragonSoul, 0); break;
            case UltimalWormhole: if (is(E_BUG, E_FIGHTING)) factor = 2.2f; break;
            case UltimalGrab:
                if (is(E_DARK, E_FIGHTING)) {
                    factor = 2.2f;
                    Tip("BATTLE_GRABS_HOLD", attacker);
                }
                break;
            case UltimalDragon:
                if (is(E_DRAGON, E_DARK)) {
                    factor = 2.2f;
                    tell();
                }
                break;
            case UltimateKick:
                factor = Arg(UltimateKick, 0);
                tell();
                break;
            case LimitDownload:
                factor = Arg(LimitDownload, 1);
                tell();
                break;
            case UltimateLight:
                if (is(E_STEEL, E_DRAGON)) {
                    factor = Arg(UltimateLight, 1);
                    tell(attack);
                }
                break;
            case UltimateWaterGun:
                if (is(E_WATER, E_DRAGON)) {
                    factor = Arg(UltimateWaterGun, 1);
                    tell(attack);
                }
                break;
            case UltimatePunch:
                if (is(E_NORMAL, E_FIGHTING)) {
                    factor = Arg(UltimatePunch, 2);
                    tell(attack);
                }
                break;
            case PsychicPower:
                if (is(E_PSYCHIC)) {
                    factor = Arg(PsychicPower, 0);
                    tell(attack);
                }
                break;
        }
        // clang-format on
    });
    Row([&] {
        const int ability = attacker.GetCharacteristicId(target);
        switch (ability) {
            case SPIRIT_FORCE:
            case SON_OF_WEATHER:
            case GHOST_SHADOW:
            case BLIND_SMOKE:
            case PLACATE_SONG:
            case SOLID_SHELL:
            case SHAKE_STUN: factor = Arg(ability, 2); break;
            case CRAZY_PURSUIT:
            case ACIDITY_CORRODE: factor = Arg(ability, 3); break;
            case PRISM_CORE:
                if (move.m_classType == Class::E_SPECIAL) factor = Arg(PRISM_CORE, 1);
                break;
            case ChaosClamp:
                if (is(E_BUG) && attacker.IsContainElementType(E_BUG)) {
                    factor = Arg(ChaosClamp, 1);
                    Tip("BATTLE_PINCHES_TIGHTER", attacker);
                }
                break;
        }
    });
}

void XwAttackBuild::DifferentElement() {
    Row([&] {
        const int ability = attacker.GetCharacteristicId(target);
        const auto more = [&](int k) { bullet.m_skillPower *= Arg(ability, k) + 1; };
        switch (ability) {
            case CURSE_FATE:
                more(1);
                Tip("BATTLE_BORROWED_MOVE_SUITS", attacker);
                break;
            case MERCY: more(2); break;
            case CRAZY_PURSUIT:
            case ACIDITY_CORRODE: more(5); break;
            case SPIRIT_FORCE:
            case SON_OF_WEATHER:
            case GHOST_SHADOW:
            case DESTINY_FALL:
            case BLIND_SMOKE:
            case PLACATE_SONG:
            case SOLID_SHELL:
            case SHAKE_STUN: more(4); break;
        }
    });
}

// ---- In the damage formula

void XwAttackCntx::ApplyAttackerElementAbility(float& element, std::string& key) {
    const Creature& attacker = *m_attackerEntity;
    switch (const int ability = attacker.GetCharacteristicId()) {
        case TintedLens:
            if (element <= 0 || element >= 1) break;
            key = "BATTLE_USELESS_MOVE_WORKS";
            element *= 2;
            break;
        case Kill:
            if (m_attackSkillInfo->m_classType == Class::E_STATUS) break;
            if (m_targetEntity->HpPercent() >= Arg(ability, 0)) break;
            m_skillPower *= Arg(ability, 1) + 1;
            Tip("BATTLE_SEES_LAST_BREATH", attacker);
            break;
        case ForceRestraint:
            if (element <= 1 || m_skillPower <= 0) break;
            m_skillPower *= Arg(ability, 0) + 1;
            Tip("BATTLE_PICKS_SORE_SPOTS", attacker);
            break;
    }
}

void XwAttackCntx::ApplyTargetElementAbility(float& element, std::string& key) {
    Creature& attacker = *m_attackerEntity;
    Creature& target = *m_targetEntity;
    const bool hurts = m_strength > 0 && m_skillPower > 0;
    switch (const int ability = target.GetCharacteristicId(&attacker)) {
        case Filter:
        case SolidRock:
            if (element <= 1) break;
            element *= 0.75f;
            key = ability == Filter ? "BATTLE_HIT_IS_FILTERED" : "BATTLE_LIKE_HITTING_STONE";
            break;
        case FurCoat:
            if (attacker.m_currUseSkillInfo->m_classType != Class::E_PHYSICAL) break;
            element *= 0.5f;
            key = "BATTLE_THICK_FUR";
            break;
        case VineArmor:
            if (element <= 1 || !hurts) break;
            m_strength *= 1 - Arg(ability, 1);
            Tip("BATTLE_VINES_BLOCK", target, attacker);
            break;
        case WindArmor:
        case StealBody:
            if (!hurts) break;
            m_strength *= 1 - Arg(ability, 0);
            Tip(ability == WindArmor ? "BATTLE_WIND_BLOCKS" : "BATTLE_ONLY_GRAZED", target, attacker);
            break;
        case MaximunPower:
            if (element <= 1 || target.HpPercent() >= Arg(ability, 0)) break;
            element = 1;
            TriggerTip(target, "BATTLE_DLG_RESTRAIN_IMM");
            break;
    }
}

// ---- After the damage formula

int XwAttackCntx::ApplyTargetAbility(const XwBullet::Info& hit, Creature& target, int damage) {
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    Creature& attacker = *hit.m_owner;
    const int ability = target.GetCharacteristicId();
    const bool halves = damage > 0 && !target.IsGuardedFrom(move) && target.GetCurrHp() == target.GetDefaultHp();
    const auto by = [&](float factor) { return XwGameUtils::ToInt(float(damage) * factor); };
    switch (ability) {
        case Multiscale:
            if (!halves || target.GetCharacteristicId(attacker) != Multiscale ||
                XwSkillInfo::IsIgnoreBeHitterCharacteristic(move.m_id))
                break;
            TipAt(target, "BATTLE_SCALES_HALVE_IT");
            return XwGameUtils::ToInt(hit.m_finalDamage * 0.5f);
        case ShadowShield:
            if (!halves) break;
            TipAt(target, "BATTLE_SHADOW_HALVES_IT");
            return XwGameUtils::ToInt(hit.m_finalDamage * 0.5f);
        case GeneticCombine:
            TipAt(target, "BATTLE_SHAPE_SOFTENS_IT");
            return by(1 - Arg(GeneticCombine, target.HpPercent() < Arg(GeneticCombine, 2) ? 1 : 0));
        case PrismTalisman:
            if (XwVNElementCntx::GetElementFactor(attacker, move, target) < 2) break;
            TipAt(target, "BATTLE_PRISM_SOFTENS_IT");
            return by(1 - Arg(PrismTalisman, 0));
        case PrismRefraction: {
            if (!Chance(Arg(PrismRefraction, 0))) break;
            const int back = by(Arg(PrismRefraction, 1));
            AddHp(attacker, float(-back));
            TipAt(target, "BATTLE_LIGHT_BENT_BACK", attacker, target, back);
            return damage - back;
        }
        case IllusionManipulation:
            if (target.m_currUseSkillType != Class::E_SPECIAL) break;
            TipAt(target, "BATTLE_ONLY_AN_ILLUSION", target, Arg(IllusionManipulation, 0) * 100);
            return by(1 - Arg(IllusionManipulation, 0));
    }
    return damage;
}

int XwAttackCntx::ApplyFinalAbilities(Creature& attacker, Creature& target, const XwSkillInfo& move, int damage) {
    if (XwCharacteristicMgr::IsTriggerParentalBond(attacker)) {
        if (++attacker.Count(ParentalBond) == 1) attacker.m_firstParentalBondDamage = damage;
        else if (attacker.Count(ParentalBond) == 2 && attacker.m_firstParentalBondDamage > 0)
            damage = move.HasMode(XwSkillInfo::MoveMode::E_STATIC_DMG_ATK)
                         ? attacker.m_firstParentalBondDamage
                         : XwGameUtils::ToInt(float(attacker.m_firstParentalBondDamage) * 0.25f);
    }
    if (target.m_playerEntity->m_isChangeCurrTurn && attacker.GetCharacteristicId() == Stakeout) {
        TipAt(target, "BATTLE_WAITED_FOR_CHANGE");
        damage *= 2;
    } else if (move.m_elementType == E_FIRE && target.GetCharacteristicId() == WaterBubble) {
        TipAt(target, "BATTLE_BUBBLE_HALVES_FIRE");
        damage = XwGameUtils::ToInt(float(damage) * 0.5f);
    }
    return damage;
}
