// The current values of a creature's stats. They are calculated in single precision, in exactly this order, and
// truncated after every step, because all clients of a live fight must get the same values.
#include "BattleRules.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "item_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Gear = XwItem::EquipmentType;

static int Times(int value, float factor) { return XwGameUtils::ToInt(float(value) * factor); }

// Multiplies by a parameter of the ability.
static int TimesArg(int value, int ability, int index) {
    Row([&] { value = Times(value, Arg(ability, index)); });
    return value;
}

// ---- Stages

int XwCharacterEntity::*const XwCharacterEntity::s_stages[] = {
    &Creature::m_attackLevelValue,     &Creature::m_defenseLevelValue, &Creature::m_speAttackLevelValue,
    &Creature::m_speDefenseLevelValue, &Creature::m_speedLevelValue,   &Creature::m_vitalLevelValue,
    &Creature::m_evasionLevelValue,    &Creature::m_accuracyLevelValue};

static int GetMaxStage(Stat stat) { return stat == Crit ? 3 : Creature::m_maxLevelValue; }

int XwCharacterEntity::GetStage(Stat stat) const { return this->*s_stages[stat]; }
bool XwCharacterEntity::CanRise(Stat stat) const { return GetStage(stat) < GetMaxStage(stat); }

void XwCharacterEntity::ChangeStageQuietly(Stat stat, int change) {
    int& stage = this->*s_stages[stat];
    stage = std::clamp(stage + change, stat == Crit ? 0 : m_minLevelValue, GetMaxStage(stat));
}

// The event contains the change as requested, before the limits. Abilities that copy changes use it.
void XwCharacterEntity::SetStage(Stat stat, int stage) {
    static constexpr AbilityLevelType TYPES[] = {AbilityLevelType::E_Ability_Atk, AbilityLevelType::E_Ability_Def,
                                                 AbilityLevelType::E_Ability_SpeAtk, AbilityLevelType::E_Ability_SpeDef,
                                                 AbilityLevelType::E_Ability_Speed};
    const int change = stage - GetStage(stat);
    ChangeStageQuietly(stat, change);
    if (stat <= Spe) Messenger::Broadcast(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, TYPES[stat], change, *this);
}

void XwCharacterEntity::ResetAbility() {
    for (const Stat stat : {Atk, Def, SpA, SpD, Spe, Crit, Acc, Eva}) SetStage(stat, 0);
}
void XwCharacterEntity::ResetAblityLv() {
    ResetAbility();
    Count(XwSkillInfo::SkillId::Stockpile) = 0;
}
void XwCharacterEntity::SetAblityByOtherPlayer(XwCharacterEntity& other) {
    for (const Stat stat : {Atk, SpA, Def, SpD, Spe, Acc, Eva, Crit}) SetStage(stat, other.GetStage(stat));
}

void XwCharacterEntity::RandomFiveAbilityLv(bool isIncrease) {
    const auto stat = Stat(XwGameUtils::RandomRange(Atk, Spe));
    if (isIncrease) Raise(*this, stat);
    else Lower(*this, stat);
}
void XwCharacterEntity::AddFiveAbilityLv(int steps) {
    for (const Stat stat : {Atk, Def, SpA, SpD, Spe}) Raise(*this, stat, steps);
}

// ---- Bonuses from the carried item. Its table numbers the stats like Stat, but from 1.

namespace {

// Some items only work for certain species or elements.
bool Fits(const Creature& who, const XwLocalItemEquipEffect& effect) {
    const auto has = [](const auto& list, int value) { return std::ranges::find(list, value) != list.end(); };
    const auto& species = effect.m_requirePetIdList;
    const auto& elements = effect.m_elementType;
    return (species.empty() || species.front() <= 0 || has(species, who.m_cardInfo->cardId)) &&
           (has(elements, XwVNElementType::E_ALL) || has(elements, who.m_element1) || has(elements, who.m_element2));
}

float Percent(const XwLocalItemEquipEffect& effect, Stat stat, bool isLastValid) {
    float found = 0;
    for (size_t i = 0; i < effect.m_abilityIncTypes.size() && i < effect.m_abilityIncPercents.size(); ++i) {
        if (effect.m_abilityIncTypes[i] != stat + 1) continue;
        found = effect.m_abilityIncPercents[i];
        if (!isLastValid) break;
    }
    return found;
}

float GetEquipmentAbilityIncPercent(const Creature& who, Stat stat) {
    const int kind = who.GetEquipmentType();
    if (!kind) return 0;
    const XwLocalItemEquipEffect& effect = *who.m_equipmentItemInfo->m_equipEffectInfo;
    switch (kind) {
        case Gear::E_ADD_ATK_SATK_AND_EMM_EQUIPMENT:
            return XwBattleDataMgr::IsExistInvalidOppSecondCharacteristic(who) ? 0 : Percent(effect, stat, true);
        case Gear::E_DISTURBED_GEM:
        case Gear::E_SPEED_BOOSTER:
        case Gear::E_ASSAULT_VEST: return Percent(effect, stat, true);
        case Gear::E_REBORN_AMULET: return who.Count(kind) ? -Percent(effect, stat, true) : 0;
        case Gear::E_INC_BASE_ABILITY: return Fits(who, effect) ? Percent(effect, stat, false) : 0;
        case Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT: return stat == Spe ? who.EquipmentPara(0) : 0;
        case Gear::E_ADD_ATK_DEF_AND_THORNS_WHEN_BE_HIT: return OneOf(stat, Atk, Def) ? who.EquipmentPara(0) : 0;
        case Gear::E_ADD_DEF_SDEF_INVALID_WEATHER: return OneOf(stat, Def, SpD) ? who.EquipmentPara(0) : 0;
        default: return 0;
    }
}

int GetEquipmentAbilityIncLv(const Creature& who, Stat stat) {
    if (who.GetEquipmentType() != Gear::E_INC_BASE_ABILITY || stat > Crit) return 0;
    const XwLocalItemEquipEffect& effect = *who.m_equipmentItemInfo->m_equipEffectInfo;
    return std::ranges::find(effect.m_abilityIncTypes, stat + 1) != effect.m_abilityIncTypes.end() && Fits(who, effect)
               ? effect.m_abilityIncLv
               : 0;
}

// Sum of the statuses that the item has caused, and of the fixed bonus that some kinds of items give.
float GetEqupmentBuffAddAbVal(const Creature& who, Stat stat) {
    const int kind = who.GetEquipmentType();
    if (!kind) return 0;
    const auto sum = [&](std::initializer_list<int> statuses, int gear) {
        float all = kind == gear ? who.EquipmentPara(0) : 0;
        for (const int status : statuses)
            if (const auto found = who.FindBuffer(status)) all += found->m_buffValue;
        return all;
    };
    switch (stat) {
        case Atk:
            return sum({Status::EQ_ADD_ATK_DEF_VAL_UNLIMIT, Status::EQ_ADD_ATK_SATK_VAL_LIMIT,
                        Status::EQ_ADD_ATK_SATK_VAL_UNLIMIT_INVALID_OPP_EQ, Status::EQ_ADD_ATK_SATK_SUB_AB_LV},
                       Gear::E_WARNING_BLADE);
        case Def:
            return sum({Status::EQ_ADD_ATK_DEF_VAL_UNLIMIT, Status::EQ_ADD_DEF_SDEF_VAL_UNLIMIT}, Gear::E_CLOAK_CLOCK);
        case SpA:
            return sum({Status::EQ_ADD_ATK_SATK_VAL_LIMIT, Status::EQ_ADD_ATK_SATK_VAL_UNLIMIT_INVALID_OPP_EQ,
                        Status::EQ_ADD_ATK_SATK_SUB_AB_LV},
                       Gear::E_WARNING_BLADE);
        case SpD: return sum({Status::EQ_ADD_DEF_SDEF_VAL_UNLIMIT}, Gear::E_CLOAK_CLOCK);
        case Spe: return sum({Status::EQ_ADD_SPD_VAL_UNLIMIT}, Gear::E_NONE);
        default: return 0;
    }
}

int WithItemAddition(const Creature& who, int value, Stat stat) {
    const float addition = GetEqupmentBuffAddAbVal(who, stat);
    return addition > 0 ? Times(value, 1 + addition) : value;
}

// ---- The second ability: each stat has one that ends after some turns and one that lasts; PotentialBlow serves all

float GetSecondCharacteristicAddVal(const Creature& who, Stat stat) {
    static constexpr int TIMED[] = {FullPower, NewStealBody, MagicFlood, MagicShield, FlyingFeather};
    static constexpr int LASTING[] = {StrongPower, ProtectShield, MagicRing, LightShield, SpeedBlast};
    const int ability = who.m_secondCharacteristicId;
    if (ability == TIMED[stat])
        return Row([&] { return Arg(ability, 0) > float(who.m_inBattleTotalTurn) ? Arg(ability, 1) : 0; });
    return OneOf(ability, LASTING[stat], PotentialBlow) ? Row([&] { return Arg(ability, 0); }) : 0;
}

int WithBonuses(const Creature& who, int value, Stat stat) {
    return Times(value, 1 + GetEquipmentAbilityIncPercent(who, stat) + GetSecondCharacteristicAddVal(who, stat) +
                            who.GetPassiveBonus(int(Status::E_INCREASE_PHYSICAL_ATTACK) + stat));
}

// ---- Attack and defence

// Critical hits ignore the stages that would weaken them.
int WithStage(const Creature& who, int value, Stat stat, bool isCritical = false, bool ignoreStages = false) {
    int stage = who.GetStage(stat);
    if (isCritical) stage = OneOf(stat, Atk, SpA) ? std::max(stage, 0) : std::min(stage, 0);
    else stage = ignoreStages ? 0 : stage + GetEquipmentAbilityIncLv(who, stat);
    return XwGameUtils::ToInt(XwGameUtils::StatsValueFix(float(value), float(stage)));
}

bool IsIll(const Creature& who) { return bool(who.FindExpceptionDebuffer()); }

int Strength(const Creature& who, bool isCritical, bool ignoreStages) {
    int n = WithStage(who, WithBonuses(who, who.m_currPhysicalDamage, Atk), Atk, isCritical, ignoreStages);
    const int ability = who.GetCharacteristicId();
    if (OneOf(ability, HugePower, PurePower)) n = Times(n, 2);
    if (ability == Guts && IsIll(who)) return WithItemAddition(who, Times(n, 1.5f), Atk);
    if (ability == Hustle || (ability == FlowerGift && Sunny()) ||
        (ability == ToxicBoost && who.IsExistBuffer(Status::Poison)))
        n = Times(n, 1.5f);
    const bool isWeakenedByBurn = !who.m_currSkillClone || who.m_currSkillClone->m_id != XwSkillInfo::SkillId::Facade;
    if (isWeakenedByBurn && who.IsExistBuffer(Status::Burn)) n = Times(n, 0.5f);
    return WithItemAddition(who, n, Atk);
}

int Guard(const Creature& who, bool isCritical, bool ignoreStages) {
    int n = WithStage(who, WithBonuses(who, who.m_currPhysicalDefend, Def), Def, isCritical, ignoreStages);
    if (who.GetCharacteristicId() == MarvelScale && IsIll(who)) n = Times(n, 1.5f);
    return WithItemAddition(who, n, Def);
}

int SpiritGuard(const Creature& who, bool isCritical, bool ignoreStages) {
    int n = WithStage(who, WithBonuses(who, who.m_currMagicalDefend, SpD), SpD, isCritical, ignoreStages);
    if (who.IsContainElementType(XwVNElementType::E_ROCK) && WeatherNow() == BWSandstorm) n = Times(n, 1.5f);
    return WithItemAddition(who, n, SpD);
}

bool IsWonderRoom() { return XwFieldBufferMgr::Instance->IsExistBuffer(Field::XwFieldBuffer_WonderRoom); }

}  // namespace

int XwCharacterEntity::GetEquipmentAbilityIncLv(Stat stat) const { return ::GetEquipmentAbilityIncLv(*this, stat); }

int XwCharacterEntity::GetCurrPhysicalDamage(bool isCritical, bool ignoreStages) const {
    const int n = Count(XwSkillInfo::SkillId::PowerTrick) ? Guard(*this, isCritical, ignoreStages)
                                                          : Strength(*this, isCritical, ignoreStages);
    return GetCharacteristicId() == ChaosClamp ? TimesArg(n, ChaosClamp, 0) : n;
}

// Unlike for the other stats, ability and item are applied before the stage.
int XwCharacterEntity::GetCurrMagicalDamage(bool isCritical, bool ignoreStages) const {
    int n = m_currMagicalDamage;
    const int ability = GetCharacteristicId();
    if ((OneOf(ability, SolarPower, FlowerGift) && Sunny()) || (ability == FlareBoost && IsExistBuffer(Status::Burn)))
        n = Times(n, 1.5f);
    return WithStage(*this, WithBonuses(*this, WithItemAddition(*this, n, SpA), SpA), SpA, isCritical, ignoreStages);
}

int XwCharacterEntity::GetCurrPhysicalDefend(bool isCritical, bool ignoreStages) const {
    if (Count(XwSkillInfo::SkillId::PowerTrick)) return Strength(*this, isCritical, ignoreStages);
    return IsWonderRoom() ? SpiritGuard(*this, isCritical, ignoreStages) : Guard(*this, isCritical, ignoreStages);
}

int XwCharacterEntity::GetCurrMagicalDefend(bool isCritical, bool ignoreStages) const {
    return IsWonderRoom() ? Guard(*this, isCritical, ignoreStages) : SpiritGuard(*this, isCritical, ignoreStages);
}

int XwCharacterEntity::GetCurrDamage(bool isPhysical, bool isCritical, bool ignoreStages) const {
    return isPhysical ? GetCurrPhysicalDamage(isCritical, ignoreStages)
                      : GetCurrMagicalDamage(isCritical, ignoreStages);
}

// ---- Speed and accuracy

int XwCharacterEntity::GetSpeed() const {
    const int ability = GetCharacteristicId();
    XwFieldBufferMgr& field = *XwFieldBufferMgr::Instance;
    int n = WithStage(*this, m_speed, Spe);
    if ((Rainy() && OneOf(ability, SwiftSwim, DestroyHalo)) || (Sunny() && ability == Chlorophyll) ||
        (WeatherNow() == BWSandstorm && ability == SandRush))
        n = Times(n, 2);
    if (Sunny() && ability == UltimateKick) n = TimesArg(n, UltimateKick, 1);
    if (field.IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_Tailwind)) n = Times(n, 2);
    if (ability == SurgeSurfer && field.IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_ElectricTerrain))
        n = Times(n, 2);
    n = WithBonuses(*this, n, Spe);
    if (ability == QuickFeet && IsIll(*this)) n = Times(n, 1.5f);
    else if (IsExistBuffer(Status::Paralysis)) n = Times(n, 0.5f);
    return WithItemAddition(*this, n, Spe);
}

const XwCharacterAbility& XwCharacterEntity::GetRates() const {
    static const XwCharacterAbility NONE;
    return XwBattleDataMgr::now.m_isWithOtherClient ? NONE : m_ability;
}

float XwCharacterEntity::GetHitRate() const {
    float rate = float(m_hitRate) * 0.01f + GetEquipmentAbilityIncPercent(*this, Acc) +
                 GetPassiveBonus(Status::E_INCREASE_HIT_RATE);
    if (GetCharacteristicId() == Compoundeyes) rate *= 1.3f;
    return m_playerEntity->IsOursideExistCharacteristic(VictoryStar) ? rate * 1.1f : rate;
}

float XwCharacterEntity::GetDodge(const Ref<XwCharacterEntity>& attacker) const {
    const int ability = GetCharacteristicId(attacker);
    const bool isHidden = (ability == SandVeil && WeatherNow() == BWSandstorm) ||
                          (ability == SnowCloak && WeatherNow() == BWHail) ||
                          (ability == TangledFeet && IsExistBuffer(Status::Confused));
    return GetEquipmentAbilityIncPercent(*this, Eva) + GetPassiveBonus(Status::E_INCREASE_DODGE_CHANCE) +
           (isHidden ? 0.2f : 0);
}
