// Abilities that take effect at the end of a turn. Not called for fainted creatures.
#include <cmath>

#include "BattleRules.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

static void ChangeMood(Creature& who) {
    TipAt(who, "BATTLE_MOOD_CHANGES");
    constexpr Stat stats[] = {Atk, Def, SpA, SpD, Acc, Spe, Eva};
    const int up = XwGameUtils::RandomRange(0, 6);
    int down = XwGameUtils::RandomRange(0, 6);
    for (int again = 0; down == up && again < 1000; ++again) down = XwGameUtils::RandomRange(0, 6);
    Raise(who, stats[up], 2);
    Lower(who, stats[down], 1);
}

static void HurtLastOpponent(Creature& who, int element, const char* line) {
    const Refs<Creature> opponents = Opponents(who);
    if (opponents.empty() || opponents.back()->IsContainElementType(element)) return;
    Lose(opponents.back(), 0.125f);
    TipAt(who, line);
}

static void Act(Creature& who, int ability) {
    const auto heal = [&](float share, const char* line) {
        HealAndReport(who, share * float(who.GetDefaultHp()), line);
    };
    // clang-format off
    switch (ability) {
        // Stages
        case SpeedBoost:
            if (who.m_isCharacteristicTraced && XwBattleDataMgr::now.m_staTurnCount < 3) break;
            if (who.m_isFirstAppear && who.m_battleTurnCount < 2) break;
            if (who.CanRise(Spe)) Raise(who, Spe);
            break;
        case Moody: ChangeMood(who); break;
        case Berserk:
            if (who.Count(Berserk) || double(who.GetDefaultHp()) * 0.5 <= double(who.GetCurrHp())) break;
            Raise(who, SpA);
            TipAt(who, "BATTLE_LOSES_ITS_TEMPER");
            break;
        case Creator:
            if (who.HpPercent() > Arg(Creator, 0)) {
                TipAt(who, "BATTLE_HAS_A_NEW_IDEA");
                who.RandomFiveAbilityLv(true);
            }
            break;
        case ChristmasGift: {
            if (!Chance(Arg(ChristmasGift, 0))) break;
            const Refs<Creature> enemies = Enemies(who);
            if (enemies.empty()) break;
            Creature& enemy = *enemies[XwGameUtils::RandomRange(0, int(enemies.size()) - 1)];
            enemy.RandomFiveAbilityLv(false);
            TipAt(who, "BATTLE_EMPTY_PRESENT", who, enemy);
            break;
        }
        case GhostDarkfire:
            Raise(who, Spe);
            for (const auto& enemy : Enemies(who))
                if (HasElement(*enemy, E_FIRE)) {
                    Lower(enemy, Atk, 1, who);
                    TipAt(who, "BATTLE_FIRE_IS_DAMPED", enemy);
                }
            break;
        case FogAffine:
            if (who.m_battleTurnEndCount < 1 || Arg(FogAffine, 1) < 1 ||
                !EveryNth(who.m_battleTurnEndCount, Arg(FogAffine, 1)))
                break;
            TipAt(who, "BATTLE_FOG_SLOWS");
            Lower(who, Spe);
            break;
        case PowerBurst:
            TriggerTip(who);
            Lower(who, Spe);
            break;
        case BestBody:
            Raise(who, Spe);
            Raise(who, Atk);
            break;
        case GodGift:
            Raise(who, SpA);
            Raise(who, Atk);
            break;
        case ChaosClamp:
            if (Chance(Arg(ChaosClamp, 3))) {
                TriggerTip(who);
                Raise(who, Chance(0.5f) ? Spe : Atk);
            }
            break;
        case UltimalDragon:
            if (Chance(0.5f)) {
                Raise(who, Atk);
                Raise(who, SpA);
            }
            break;
        case UltimalThor: Raise(who, Spe, 1, who, 0.3f); break;
        case UltimalKill: {
            const Stat stat = Chance(0.5f) ? Crit : Spe;
            Raise(who, stat, 1, who, 0.5f);
            break;
        }

        // Health and ailments
        case RainDish: if (Rainy()) heal(0.0625f, "BATTLE_DRINKS_RAIN"); break;
        case IceBody: if (WeatherNow() == BWHail) heal(0.0625f, "BATTLE_HAIL_HEALS"); break;
        case SolarPower:
            if (Sunny()) {
                Lose(who, 0.125f);
                TipAt(who, "BATTLE_TOO_MUCH_SUN");
            }
            break;
        case DrySkin:
            if (Rainy()) heal(0.125f, "BATTLE_RAIN_HEALS");
            if (Sunny()) {
                Lose(who, 0.125f);
                TipAt(who, "BATTLE_SUN_DRIES_OUT");
            }
            break;
        case ShedSkin: if (who.FindExpceptionDebuffer() && Chance(0.3f)) who.RemoveAllExcBuffer(); break;
        case Hydration:
            if (Rainy() && who.FindExpceptionDebuffer()) {
                TipAt(who, "BATTLE_RAIN_CURES");
                who.RemoveAllExcBuffer();
            }
            break;
        case Harvest:
            if (!who.m_autoUseBerries || !who.BerriesHaveUsed || !(Sunny() || Chance(0.5f))) break;
            Tip("BATTLE_FINDS_A_BERRY", who);
            who.ProduceBerries();
            break;
        case Photosynthesis: {
            const float share = Arg(Photosynthesis, 1);
            if (Sunny()) heal(share, "BATTLE_SUN_HEALS");
            break;
        }
        case UltimalSolar: heal(0.05f, "BATTLE_OWN_LIGHT_HEALS"); break;
        case UltimalLunar: heal(0.05f, "BATTLE_MOON_HEALS"); break;
        case UltimalBlood: Lose(who, 0.01f); break;

        // Effects on opponents
        case InfinitySleep: {
            const float heal = Arg(InfinitySleep, 1), hurt = Arg(InfinitySleep, 2);
            bool told = false;
            for (const auto& enemy : Enemies(who)) {
                if (!enemy->IsExistBuffer(Status::Sleep)) continue;
                if (!told) {
                    told = TriggerTip(who);
                    Heal(who, heal);
                }
                Lose(enemy, hurt);
            }
            break;
        }
        case GhostCoat:
            for (const auto& enemy : Enemies(who))
                if (enemy->IsExistBuffer(Status::Sleep)) return Raise(who, SpA, 2);
            break;
        case MaxLimitSound: HurtLastOpponent(who, E_FAIRY, "BATTLE_STILL_SINGING"); break;
        case MaxLimitCombat: HurtLastOpponent(who, E_FIGHTING, "BATTLE_STILL_SWINGING"); break;
        case QuickSand:
            if (WeatherNow() != BWBigWeather) break;
            for (const auto& enemy : Enemies(who)) {
                Lower(enemy, Spe, 1, who);
                if (XwBattleDataMgr::IsGuildPveImmuneCharEquip(QuickSand)) Lose(enemy, 0.166f);
            }
            for (const auto& one : Allies(who)) Raise(one, Eva, 1, who);
            break;
        case GHOST_SHADOW: {
            const float share = Arg(GHOST_SHADOW, 0);
            TriggerTip(who);
            for (const auto& one : Opponents(who)) one->DecCurrHpByPercent(share);
            break;
        }
        case CRAZY_PURSUIT: {
            const float share = Arg(CRAZY_PURSUIT, 2);
            const Refs<Creature> opponents = Opponents(who);
            if (!EveryNth(who.m_battleTurnCount, 3) || opponents.empty()) break;
            TriggerTip(who);
            float hurts = 0;
            const auto& all = who.m_injuryList;
            for (size_t n = 0; n < 2 && n < all.size(); ++n) hurts += all[all.size() - 1 - n].InjuryValue;
            for (const auto& one : opponents) one->DecCurrHp(hurts * share);
            break;
        }
        case SHAKE_STUN: {
            const float every = Arg(SHAKE_STUN, 0), value = Arg(SHAKE_STUN, 1);
            if (std::fmod(float(who.m_battleTurnCount), every) != 0) break;  // NaN, and so never, if `every` is 0
            TriggerTip(who);
            for (const auto& one : Opponents(who)) Give(one, Status::ShakeStun, who, 2, value);
            break;
        }
        case ACIDITY_CORRODE: {
            const float every = Arg(ACIDITY_CORRODE, 0), share = Arg(ACIDITY_CORRODE, 1);
            if (std::fmod(float(who.m_battleTurnCount), every) != 0) break;
            TriggerTip(who);
            for (const auto& one : Opponents(who)) one->DecCurrHpByPercent(share);
            break;
        }
    }
    // clang-format on
}

void XwCharacteristicMgr::TurnEndProc(int /*turn*/, XwCharacterEntity& who) {
    Row([&] { Act(who, who.GetCharacteristicId()); });
}
