// Abilities that take effect when a status, including a change of stages, is about to be added. A case that returns
// true refuses the status.
#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

static void DropShields(Creature& who) {  // only once per battle
    if (who.Count(ShieldsDown)++) return;
    who.m_currPhysicalDamage += 40;
    who.m_currMagicalDamage += 40;
    who.m_currPhysicalDefend = std::max(1, who.m_currPhysicalDefend - 40);
    who.m_currMagicalDefend = std::max(1, who.m_currMagicalDefend - 40);
    who.m_speed += 60;
    TipAt(who, "BATTLE_SHELL_FELL_OFF");
}

static bool OwnAbility(const XwCharacterProfBuffInfo& status, Who creator, Creature& who, int power,
                       bool ignoreFullMetalBody) {
    const int type = status.m_buffType;
    const bool ailment = XwCharacterBuffer::IsExceptionBuffer(type),
               lowers = XwCharacterBuffer::IsDescreaseAbilityLvBuffer(type);
    const bool isFromElsewhere = creator != &who;  // also true if there is no creator
    const bool otherSide = creator && creator->GetBattleIndex() != who.GetBattleIndex();
    const auto refuse = [&](const char* line) { return TipAt(who, line); };
    const auto react = [&](const char* line) { TipAt(who, line); };
    // clang-format off
    switch (const int ability = who.GetCharacteristicId()) {
        case Limber: return type == Status::Paralysis && refuse("BATTLE_LIMBER_NOT_NUMB");
        case Oblivious:
            return OneOf(type, Status::Infatuated, Status::Attract, Status::Taunt) && refuse("BATTLE_NOT_FOOLED");
        case Insomnia: return type == Status::Sleep && refuse("BATTLE_CANT_SLEEP");
        case VitalSpirit: return type == Status::Sleep && refuse("BATTLE_TOO_LIVELY_TO_SLEEP");
        case Concentrated: return type == Status::Sleep && refuse("BATTLE_TOO_BUSY_TO_SLEEP");
        case Immunity: return type == Status::Poison && refuse("BATTLE_STRONG_STOMACH");
        case OwnTempo: return type == Status::Confused && refuse("BATTLE_AT_ITS_OWN_PACE");
        case InnerFocus: return type == Status::Flinch && refuse("BATTLE_KEEPS_ITS_HEAD");
        case UltimalSwallow: return type == Status::Flinch && refuse("BATTLE_TOO_BUSY_EATING");
        case MagmaArmor: return type == Status::Freeze && refuse("BATTLE_TOO_WARM_TO_FREEZE");
        case WaterVeil: return type == Status::Burn && refuse("BATTLE_WATER_KEEPS_COOL");
        case WaterBubble: return type == Status::Burn && refuse("BATTLE_BUBBLE_KEEPS_COOL");
        case KeenEye: return type == Status::DecreaseHitRateLv && refuse("BATTLE_KEEN_EYES");
        case HyperCutter: return type == Status::DecreasePhysicalAtkLv && refuse("BATTLE_KEEPS_ITS_STRENGTH");
        case BigPecks: return type == Status::DecreasePhysicalDefLv && refuse("BATTLE_BROAD_CHEST");
        case ShieldDust: return otherSide && power > 0 && refuse("BATTLE_SHAKES_OFF_DUST");
        case ClearBody: return (!creator || otherSide) && lowers && refuse("BATTLE_CLEAN_NOTHING_FALLS");
        case WhiteSmoke: return creator && isFromElsewhere && lowers && refuse("BATTLE_SMOKE_NOTHING_FALLS");
        case FullMetalBody: return creator && isFromElsewhere && !ignoreFullMetalBody && lowers && refuse("BATTLE_ALL_OF_IRON");
        case FlexibleJump: return lowers && refuse("BATTLE_JUMP_NOTHING_FALLS");
        case LeafGuard: return ailment && Sunny() && refuse("BATTLE_SUN_KEEPS_WELL");
        case MaximunPower:
            return who.HpPercent() < Arg(ability, 0) && XwCharacterBuffer::IsDebuff(type) &&
                   TriggerTip(who, "BATTLE_DLG_DEBUFF_IMM");

        // These react, but the status is added nevertheless.
        case Steadfast:
            if (type == Status::Flinch) {
                react("BATTLE_FLINCHED_AND_FASTER");
                Raise(who, Spe);
            }
            return false;
        case Defiant:
            if (creator && !who.m_playerEntity->IsWith(*creator->m_playerEntity) && status.m_buffValue < 0) {
                react("BATTLE_WONT_TAKE_IT");
                Raise(who, Atk, 2);
            }
            return false;
        case Competitive:
            if (isFromElsewhere && status.m_buffValue < 0) {
                react("BATTLE_WONT_GIVE_IN");
                Raise(who, SpA, 2);
            }
            return false;
        case ShieldsDown:
            if (double(who.GetDefaultHp()) * 0.5 < double(who.GetCurrHp()))
                return (ailment || type == Status::Yawn) && refuse("BATTLE_SHELL_KEEPS_CLEAN");
            DropShields(who);
            return false;
    }
    // clang-format on
    return false;
}

// Abilities of the side's current creature, or of its teammate's, that protect both.
static bool SideRefuses(int type, Who creator, Creature& who) {
    const auto has = [&](int ability) { return who.m_playerEntity->IsOursideExistCharacteristic(ability); };
    const bool harms =
        XwCharacterBuffer::IsExceptionBuffer(type) || XwCharacterBuffer::IsDescreaseAbilityLvBuffer(type);
    if (harms && creator != &who && who.IsContainElementType(XwVNElementType::E_GRASS) && has(FlowerVeil))
        return TipAt(who, "BATTLE_FLOWERS_KEEP_CLEAN");
    return type == Status::Sleep && has(SweetVeil) && TipAt(who, "BATTLE_SWEET_SMELL_KEEPS_AWAKE");
}

bool XwCharacteristicMgr::PreAddBuffCharacteristicProc(const XwCharacterProfBuffInfo& status,
                                                       const Ref<XwCharacterEntity>& creator, XwCharacterEntity& who,
                                                       int power, bool ignoreFullMetalBody) {
    const int type = status.m_buffType;
    if (creator && creator != &who && IsUserExistMoldBreakerType(*creator)) return false;

    const auto fierce = [&] {
        if (!OneOf(type, Status::Sleep, Status::Yawn)) return false;
        for (const auto& one : XwBattleDataMgr::GetEntityListByCharacteristic(FierceAtmosphere))
            if (one->Count(FierceAtmosphere) >= 1) return TipAt(who, "BATTLE_STUFFY_CANT_SLEEP");
        return false;
    };
    const bool refused = fierce();
    if (Row([&] { return OwnAbility(status, creator, who, power, ignoreFullMetalBody); })) return true;
    if (refused || SideRefuses(type, creator, who)) return true;
    return type == Status::Sleep && XwBattleDataMgr::IsCurrExistCharacteristic(ElectricField) &&
           Tip("BATTLE_ELECTRICITY_KEEPS_AWAKE", who);
}
