// Abilities that take effect when a creature enters the field: its own, and those of others that affect a newcomer.
#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"
#include "item_tables.h"
#include "pets_root.h"
#include "species_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

// Leaves time to read the lines before the next turn begins.
static void DelayNextTurn() { XwBattleDataMgr::now.m_delayStartNextRound = true; }

static void ChangeWeather(int weather, int turns) { WeatherMgr::Instance->ChangeToWeather(weather, true, turns); }

static void RaiseAll(const Refs<Creature>& all, Stat first, Stat second, int steps, Creature& by) {
    for (const auto& one : all) {
        Raise(one, first, steps, by);
        Raise(one, second, steps, by);
    }
}

static void SlowDown(Creature& enemy, Creature& by) {  // only once until one of them leaves the field
    if (enemy.Count(StrategicBlockade)++) return;
    const int before = enemy.GetStage(Spe);
    Lower(enemy, Spe, 1, by);
    if (enemy.GetStage(Spe) < before) Tip("BATTLE_WAY_IS_BLOCKED", enemy);
}

static bool OwnAbility(Creature& who, int ability, const Refs<Creature>& enemies) {
    const int turn = XwBattleDataMgr::now.m_staTurnCount;
    // clang-format off
    switch (ability) {
        case Drizzle: ChangeWeather(BWRain, 5); return true;
        case SandStream: ChangeWeather(BWSandstorm, 5); return true;
        case Drought: ChangeWeather(BWIntenseSunlight, 5); return true;
        case SnowWarning: ChangeWeather(BWHail, 5); return true;
        case PrimordialSea:
        case UltimateSea:
        case SuperInvasion:
        case InfinitySea: ChangeWeather(BWHeavyRain, -1); break;
        case DesolateLand:
        case UltimatePlace:
        case EarthBurst:
        case UltimateSun: ChangeWeather(BWExtremelyHarshSunlight, -1); break;
        case DeltaStream:
        case SkyLord:
        case SkyThunder:
        case OmegaStream: ChangeWeather(BWStrongWinds, -1); break;
        case QuickSand: ChangeWeather(BWBigWeather, -1); break;

        case Intimidate: XwCharacteristicMgr::IntimidateProc(who); return true;
        case Trace: XwCharacteristicMgr::TraceProc(who); break;
        case Download: XwCharacteristicMgr::DownloadProc(who, false); break;
        case Anticipation: XwCharacteristicMgr::AnticipationProc(who); break;
        case Forewarn: XwCharacteristicMgr::ForewarnProc(who); break;
        case Frisk: XwCharacteristicMgr::FriskProc(who); break;
        case Imposter: return XwCharacteristicMgr::ImposterProc(who);

        case Compoundeyes: Tip("BATTLE_MANY_EYES", who); break;
        case Pressure: TipAt(who, "BATTLE_NOBODY_SLACKS"); break;
        case MagicGuard: TipAt(who, "BATTLE_FEARS_ONLY_BLOWS"); break;
        case HeavyMetal: TipAt(who, "BATTLE_HEAVIER_THAN_IT_LOOKS"); break;
        case LightMetal: TipAt(who, "BATTLE_LIGHTER_THAN_IT_LOOKS"); break;
        case Turboblaze: TipAt(who, "BATTLE_HOT_AND_UNSTOPPABLE"); break;
        case Teravolt: TipAt(who, "BATTLE_CRACKLING_UNSTOPPABLE"); break;
        case DarkAura: TipAt(who, "BATTLE_BRINGS_NIGHT"); break;
        case SwiftSwim: if (Rainy()) TipAt(who, "BATTLE_FAST_IN_RAIN"); break;
        case Chlorophyll: if (Sunny()) TipAt(who, "BATTLE_FAST_IN_SUN"); break;
        case FlowerGift: if (Sunny()) TipAt(who, "BATTLE_BLOSSOMS_IN_SUN"); break;

        case Illusion: {
            const Ref<Creature> last = XwBattleDataMgr::GetTheLastUsableEnttiy(who.GetBattleIndex());
            if (!last || last == &who) break;
            TipAt(who, "BATTLE_CHANGES_SHAPE");
            who.CreateNewAvatarForIllusion(last->m_localCharacter->m_modelName);
            break;
        }
        case Visitor: {
            if (turn == 1) break;
            HealAndReport(who, Arg(Visitor, 0) * float(who.GetDefaultHp()), "BATTLE_COMES_RESTED");
            Raise(who, SpA);
            break;
        }
        case AgainstWind:
            if (turn == 1) break;
            Lower(who, Def);
            Raise(who, Atk);
            Tip("BATTLE_AGAINST_THE_WIND", who);
            break;
        case ElectricField:
            if (enemies.empty()) break;
            Tip("BATTLE_BRINGS_ELECTRICITY", who);
            for (const auto& enemy : enemies) enemy->RemoveBuffer(Status::Sleep);
            break;
        case BeyondPotential: {
            int best = 0;
            for (const auto& enemy : enemies)
                best = std::max(best, enemy->GetCurrMagicalDefend() + enemy->GetCurrPhysicalDefend());
            if (best >= who.GetCurrMagicalDamage() + who.GetCurrPhysicalDamage()) break;
            Tip("BATTLE_LIGHT_FEET", who);
            Raise(who, Spe, 2);
            break;
        }
        case StrategicBlockade: for (const auto& enemy : enemies) SlowDown(*enemy, who); break;
        case Indecisive:
            Tip("BATTLE_MADE_UP_ITS_MIND", who);
            Raise(who, XwGameUtils::Random(2) ? SpA : Atk);
            break;
        case FierceAtmosphere: who.Count(FierceAtmosphere) = XwGameUtils::ToInt(Arg(FierceAtmosphere, 0)); break;
        case DESTINY_FALL:
            if (who.Count(DESTINY_FALL) || !who.m_isFirstAppear) break;
            who.Count(DESTINY_FALL) = 1;
            TriggerTip(who, "BATTLE_BELL_FAR_AWAY");
            break;

        case LiquidMetal: RaiseAll(Allies(who), Def, SpD, 2, who); break;
        case MaxLimitCombat: RaiseAll(Allies(who), Def, SpD, 1, who); break;
        case MaxLimitSound:
        case UltimaGas:
        case UltimalClaw:
        case UltimalKill: RaiseAll(Allies(who), Atk, SpA, 1, who); break;
        case UltimaMetal: RaiseAll({who}, Atk, SpA, 2, who); break;
    }
    // clang-format on
    return false;
}

static void EnemyAbility(Creature& who, Creature& enemy) {
    switch (AbilityOf(enemy)) {
        case HeartReader:
            Tip("BATTLE_SEEN_THROUGH", who);
            Lower(who, Atk);  // as if by the creature itself, so that no ability refuses it
            break;
        case StrategicBlockade: SlowDown(who, enemy); break;
        case GhostWinding: {
            if (XwBattleDataMgr::now.m_staTurnCount <= 1) break;
            const float amount = Arg(GhostWinding, 0) * float(who.GetDefaultHp());
            AddHp(who, -amount);
            Tip("BATTLE_TRIPS_OVER_SHADOW", who, amount);
            break;
        }
    }
}

bool XwCharacteristicMgr::AppearCharacteristicProc(XwCharacterEntity& who) {
    if (std::exchange(XwBattleDataMgr::now.m_appearsWithoutOpponent, false)) return false;
    const int ability = who.GetCharacteristicId();
    const Refs<Creature> enemies = Enemies(who);
    const bool answer = Row([&] { return OwnAbility(who, ability, enemies); });

    for (const auto& enemy : enemies)
        if (enemy) Row([&] { EnemyAbility(who, *enemy); });
    if (who.m_secondCharacteristicId == IgnoreEmmEquipment) TipAt(who, "BATTLE_IGNORES_GEAR");

    // Abilities of others on its side that also strengthen a newcomer
    if (XwBattleDataMgr::now.m_staTurnCount <= 1) return answer;
    const auto shared = [&](int aura) {
        return ability != aura && XwBattleDataMgr::IsOwerExistCharacteristic(aura, who);
    };
    if (shared(MaxLimitSound)) RaiseAll({who}, Atk, SpA, 1, who);
    if (shared(MaxLimitCombat)) RaiseAll({who}, Def, SpD, 1, who);
    if (shared(LiquidMetal)) RaiseAll({who}, Def, SpD, 2, who);
    return answer;
}

void XwCharacteristicMgr::IntimidateProc(XwCharacterEntity& who) {
    TipAt(who, "BATTLE_GLARES");
    DelayNextTurn();
    const int side = who.GetBattleIndex();
    const auto lower = [&](const Refs<Creature>& all) {
        for (const auto& one : all) Lower(one, Atk, 1, who);
    };
    if (XwBattleDataMgr::IsRealPvp()) return lower(XwBattleDataMgr::GetCurrRealPvpEnemyList(side));
    const Refs<Creature> enemies = XwBattleDataMgr::GetFightingEnemyList(side, true);
    if (!enemies.empty()) return lower(enemies);
    for (const auto& pool : XwBattleDataMgr::FindUsableWavePoolsWithoutSelf(who)) lower(pool->m_characterList);
}

void XwCharacteristicMgr::TraceProc(XwCharacterEntity& who) {
    const Refs<Creature> opponents = Opponents(who);
    if (opponents.empty()) return;
    Creature& other = *opponents[XwGameUtils::RandomRange(0, int(opponents.size()) - 1)];
    const int ability = other.GetCharacteristicId();
    if (!ability || ability == Trace) return;  // wild creatures have no ability
    Tip("BATTLE_COPIES_ABILITY", who, other, GetCharacteristicName(ability));
    who.ChangeCurrCharacteristicIdByTrace(ability);
    who.m_isCharacteristicTraced = true;
    DelayNextTurn();
}

void XwCharacteristicMgr::DownloadProc(XwCharacterEntity& who, bool limit) {
    const Refs<Creature> opponents = Opponents(who);
    if (opponents.empty()) return;
    int64_t guard = 0, spiritGuard = 0;
    for (const auto& one : opponents) {
        guard += one->GetCurrPhysicalDefend();
        spiritGuard += one->GetCurrMagicalDefend();
    }
    TriggerTip(who);
    Raise(who, (guard >= spiritGuard) != limit ? SpA : Atk);
    DelayNextTurn();
}

void XwCharacteristicMgr::AnticipationProc(XwCharacterEntity& who) {
    const auto dangerous = [&](Creature& opponent, const XwSkillInfo& move) {
        return OneOf(move.m_id, XwSkillInfo::SkillId::SelfDestruct, XwSkillInfo::SkillId::Explosion) ||
               move.HasMode(XwSkillInfo::MoveMode::E_ONE_HIT_KILL) ||
               XwVNElementCntx::GetElementFactor(opponent, move, who) > 1;
    };
    for (const auto& opponent : Opponents(who))
        for (const auto& move : opponent->m_activeSkillInfoList) {
            if (!dangerous(*opponent, *move)) continue;
            TipAt(who, "BATTLE_SENSES_DANGER");
            return DelayNextTurn();
        }
}

void XwCharacteristicMgr::ForewarnProc(XwCharacterEntity& who) {
    const XwSkillInfo* strongest = nullptr;
    const Refs<Creature> opponents = Opponents(who);
    for (const auto& opponent : opponents)
        for (const auto& move : opponent->m_activeSkillInfoList)
            if (!strongest || move->m_skillPower > strongest->m_skillPower) strongest = move.get();
    if (!strongest) return;
    Tip("BATTLE_WARNS_OF_MOVE", who, strongest->m_name);
    DelayNextTurn();
}

void XwCharacteristicMgr::FriskProc(XwCharacterEntity& who) {
    for (const auto& opponent : Opponents(who)) {
        const auto tell = [&](RowPtr<XwLocalItemInfo> item) {
            if (!item) return;
            Tip("BATTLE_SEES_CARRIED_ITEM", who, opponent, item->m_name);
            DelayNextTurn();
        };
        tell(opponent->GetEquipmetnItemInfo(true));
        if (!opponent->BerriesHaveUsed) tell(opponent->m_autoUseBerries);
    }
}

bool XwCharacteristicMgr::ImposterProc(XwCharacterEntity& who) {
    const Refs<Creature> opponents = Opponents(who);
    if (opponents.empty() || opponents[0]->m_isNewAvatarByIllusion) return false;
    TipAt(who, "BATTLE_DRESSES_LIKE_OTHER");
    const XwLocalCharacterInfo& species = *opponents[0]->m_localCharacter;
    who.m_view->CreateNewAvatar(species.m_modelName);
    return true;
}
