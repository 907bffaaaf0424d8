// Abilities that take effect at the beginning of a turn.
#include "BattleRules.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

static void RaiseOneAttackStat(Creature& who, const char* line) {
    const Stat stat = Chance(0.5f) ? Atk : SpA;
    if (!who.CanRise(stat)) return;
    TipAt(who, line);
    Raise(who, stat);
}

static void Act(Creature& who, int ability) {
    // clang-format off
    switch (ability) {
        case Trace: if (who.IsNeedToTrace()) XwCharacteristicMgr::TraceProc(who); break;
        case ForestPower: RaiseOneAttackStat(who, "BATTLE_SMELLS_THE_GRASS"); break;
        case MagicExplosion: RaiseOneAttackStat(who, "BATTLE_GATHERS_LIGHT"); break;
        case CrackMourning: RaiseOneAttackStat(who, "BATTLE_HEARS_THE_EARTH"); break;
        case PoisonOsmosis: RaiseOneAttackStat(who, "BATTLE_SMACKS_ITS_LIPS"); break;
        case BugsZone: RaiseOneAttackStat(who, "BATTLE_HEARS_THE_BUGS"); break;
        case DragonScaleArmor: {
            const float share = Arg(DragonScaleArmor, 1);
            if (WeatherNow() != BWSandstorm) break;
            TriggerTip(who);
            Heal(who, share);
            Raise(who, Chance(0.5f) ? Atk : SpA);
            break;
        }
        case PoseidonSoul: {
            const Refs<Creature> opponents = Opponents(who);
            if (opponents.empty() || !Chance(Arg(PoseidonSoul, 0))) break;
            TriggerTip(who);
            for (const auto& opponent : opponents) Give(opponent, Status::PartiallyTrapped, who);
            break;
        }
        case LimitDownload:
            XwCharacteristicMgr::DownloadProc(who, true);
            if (Chance(Arg(LimitDownload, 0))) Raise(who, Spe);
            break;
        case PsychicPower:
            TriggerTip(who);
            Raise(who, Atk);
            Raise(who, SpA);
            break;
        case GhostCoat: {
            bool isReported = false;
            for (const auto& opponent : Opponents(who)) {
                if (!opponent->IsExistBuffer(Status::Sleep)) continue;
                isReported = isReported || TriggerTip(who);
                Raise(who, SpA, 2);
            }
            break;
        }
        case UltimaGas: {
            const Stat stat = Chance(0.5f) ? Crit : Spe;
            Raise(who, stat, 1, who, 0.5f);
            break;
        }
        case SON_OF_WEATHER: {
            const float raise = Arg(SON_OF_WEATHER, 0), cure = Arg(SON_OF_WEATHER, 1);
            if (WeatherNow() != BWNONE && EveryNth(who.m_battleTurnCount, raise)) {
                TriggerTip(who);
                Raise(who, Spe);
            }
            if (EveryNth(who.m_battleTurnCount, cure)) who.RemoveAllExcBuffer();
            break;
        }
        case DESTINY_FALL:
            if (!Chance(Arg(DESTINY_FALL, 1))) break;
            TriggerTip(who);
            Raise(who, Def);
            Raise(who, SpD);
            break;
        case PRISM_CORE:
            if (!Chance(Arg(PRISM_CORE, 4))) break;
            TriggerTip(who);
            Raise(who, Chance(0.5f) ? SpA : Spe, 2);
            break;
    }
    // clang-format on
}

void XwCharacteristicMgr::TurnStartCharacteristicProc(int /*turn*/, bool /*firstAppear*/, XwCharacterEntity& who) {
    Row([&] { Act(who, who.GetCharacteristicId()); });
}
