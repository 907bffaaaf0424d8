// The item and the fruit that a creature carries: whether they take effect, what they add, and how they react to hits.
#include "BattleRules.h"
#include "XwBattleDataMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillDataMgr.h"
#include "item_tables.h"
#include "status_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Gear = XwItem::EquipmentType;

namespace {

template <class List>
bool Has(const List& list, int value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

bool GearActs(const XwCharacterEntity& who) {
    return Chance(who.m_equipmentItemInfo->m_equipEffectInfo->m_buffHitRate);
}

}  // namespace

void XwCharacterEntity::SetEquipmentItemInfo(RowPtr<XwLocalItemInfo> item) {
    m_equipmentItemInfo = item;
    if (!item || !item->m_equipEffectInfo) return;
    const auto& args = item->m_equipEffectInfo->m_speParaList;
    m_equipmentSpeArgs.insert(m_equipmentSpeArgs.end(), args.begin(), args.end());
}

// ---- Does the item take effect?

bool XwCharacterEntity::IsExistEquipmentItem(bool checkInvalidEq) const {
    if (!m_equipmentItemInfo) return false;
    const auto& effect = m_equipmentItemInfo->m_equipEffectInfo;
    const bool canBeDisabled = !effect || effect->m_equipmentType < Gear::E_ADD_ATK_SATK_IN_TURN_START;
    if (canBeDisabled && (IsExistBuffer(Status::KnockOff) || IsExistBuffer(Status::Embargo))) return false;
    return !checkInvalidEq || !XwBattleDataMgr::IsExistInvalidOppEqupment(*this);
}

RowPtr<XwLocalItemInfo> XwCharacterEntity::GetEquipmetnItemInfo(bool checkInvalidEq) const {
    return IsExistEquipmentItem(checkInvalidEq) ? m_equipmentItemInfo : nullptr;
}

int XwCharacterEntity::GetEquipmentType() const {
    const auto item = GetEquipmetnItemInfo(true);
    return item && item->m_equipEffectInfo ? std::max(0, item->m_equipEffectInfo->m_equipmentType) : 0;
}

float XwCharacterEntity::EquipmentPara(size_t i) const {
    return i < m_equipmentSpeArgs.size() ? m_equipmentSpeArgs[i] : 0;
}

bool XwCharacterEntity::IsExistInvalidEqItem() const {
    return m_equipmentItemInfo && m_equipmentItemInfo->m_equipEffectInfo &&
           m_equipmentItemInfo->m_equipEffectInfo->m_equipmentType == Gear::E_ADD_ATK_SATK_AND_EMM_EQUIPMENT;
}

RowPtr<XwLocalBuffInfo> XwCharacterEntity::GetEquipmentBuffInfo(bool checkInvalidEq) const {
    const auto item = GetEquipmetnItemInfo(checkInvalidEq);
    if (!item || !item->m_equipEffectInfo || item->m_equipEffectInfo->m_buffId <= 0) return nullptr;
    return XwSkillDataMgr::GetBuffInfo(item->m_equipEffectInfo->m_buffId);
}

// ---- Bonuses for moves

float XwCharacterEntity::GetEquipmentElementInc(int elementType) const {
    if (GetEquipmentType() != Gear::E_INC_SKILL_ELEMENT) return 1;
    const XwLocalItemEquipEffect& effect = *m_equipmentItemInfo->m_equipEffectInfo;
    return Has(effect.m_elementType, elementType) ? effect.m_skillIncreaseCoe : 1;
}

int XwCharacterEntity::GetEquipmentSkillHitHeartRate(int skillElement) const {
    if (GetEquipmentType() != Gear::E_INC_SKILL_HIT_HEART_RATE) return 0;
    const XwLocalItemEquipEffect& effect = *m_equipmentItemInfo->m_equipEffectInfo;
    const bool element = Has(effect.m_elementType, skillElement) || Has(effect.m_elementType, XwVNElementType::E_ALL);
    const auto& species = effect.m_requirePetIdList;
    const bool fits = species.empty() || species.front() <= 0 || Has(species, m_cardInfo->cardId);
    return element && fits && Has(effect.m_abilityIncTypes, XwItem::EquipmentIncAbilityType::E_INC_HIT_HEART_RATE)
               ? effect.m_abilityIncLv
               : 0;
}

float XwCharacterEntity::EquipmentDamageAdd(float damage, XwCharacterEntity& attacker, XwCharacterEntity& target) {
    if (damage <= 0 || &attacker == &target) return 0;
    const auto against = [&](int status, const char* tip) {
        if (!target.IsExistBuffer(status)) return 0.0f;
        TipAt(attacker, tip);
        return attacker.EquipmentPara(0) * damage;
    };
    switch (attacker.GetEquipmentType()) {
        case Gear::E_LOCK_CRYSTAL: return against(Status::PartiallyTrapped, "BATTLE_HARDER_ON_LOCKED");
        case Gear::E_DEEPDOWN_LAVA: return against(Status::Burn, "BATTLE_HARDER_ON_BURNT");
        case Gear::E_POSION_NEEDLE: return against(Status::Paralysis, "BATTLE_HARDER_ON_NUMB");
        case Gear::E_VENOM: return against(Status::Poison, "BATTLE_HARDER_ON_POISONED");
        case Gear::E_GRENADE: return against(Status::Confused, "BATTLE_HARDER_ON_CONFUSED");
        case Gear::E_BLOOD_BADGE:
            TipAt(attacker, "BATTLE_PAIN_HITS_HARDER");
            return (1 - attacker.HpPercent()) * damage;
        case Gear::E_POWER_DICE: TipAt(attacker, "BATTLE_DICE_HIT_HARDER"); return attacker.EquipmentPara(0) * damage;
        default: return 0;
    }
}

// ---- Reactions to a hit that did damage

static void RaiseOneAttack(XwCharacterEntity& who) {
    Raise(who, XwGameUtils::RandomRange(0, 1) ? SpA : Atk);
    TipAt(who, "BATTLE_DLG_EQ_0023_NEW");
}

// Returns false if the target's item mustn't react either.
static bool DoAttackerGear(const XwBullet::Info& info, XwCharacterEntity& attacker, XwCharacterEntity& target,
                           float damage) {
    const auto inflict = [&](int status, const char* tip) {
        if (damage <= 0 || target.IsDead() || !GearActs(attacker)) return;
        if (Give(target, status, attacker)) TipAt(attacker, tip);
    };
    const int kind = attacker.GetEquipmentType();
    switch (kind) {
        case Gear::E_NONE: return true;
        case Gear::E_DEEPDOWN_LAVA: inflict(Status::Burn, "BATTLE_LAVA_BURNS"); return true;
        case Gear::E_POSION_NEEDLE: inflict(Status::Paralysis, "BATTLE_NEEDLE_NUMBS"); return true;
        case Gear::E_VENOM: inflict(Status::Poison, "BATTLE_VENOM_POISONS"); return true;
        case Gear::E_GRENADE: inflict(Status::Confused, "BATTLE_BANG_CONFUSES"); return true;
    }
    if (const auto row = attacker.GetEquipmentBuffInfo(true); row && row->m_buffEffectType == 2) {
        if (!GearActs(attacker)) return true;
        if (kind == Gear::E_LOCK_CRYSTAL) {
            if (target.IsExistBuffer(Status::PartiallyTrapped)) return false;
            TipAt(attacker, "BATTLE_CRYSTAL_LOCKS");
        }
        const int turns = XwGameUtils::RandomRange(row->m_time, row->m_maxTime);
        target.AddBufferDynamic(row->m_buffType, turns, attacker,
                                {.value = float(XwGameUtils::ToInt(row->m_propertyValue))});
        return true;
    }
    switch (kind) {
        case Gear::E_DEC_AB_LV_WHEN_HIT:
            if (!info.m_isFirstOne || !GearActs(attacker)) break;
            Lower(target, Stat(XwGameUtils::RandomRange(Atk, Spe)), 1, attacker);
            TipAt(target, "BATTLE_DLG_EQ_0013_NEW");
            break;
        case Gear::E_ADD_ATK_OR_SATK_WHEN_CRITICAL_HIT:
            if (info.m_isHitVitalpart) RaiseOneAttack(attacker);
            break;
        case Gear::E_FIRE_BLADE:
            if (!GearActs(attacker)) break;
            Raise(attacker, Crit);
            TipAt(attacker, "BATTLE_BLADE_GLOWS");
            break;
    }
    return true;
}

void XwCharacterEntity::BeHittedEquipmentProc(XwBullet& bullet, XwCharacterEntity& target, float damage) {
    const XwBullet::Info& info = *bullet.GetInfo();
    if (!info.m_owner) return;
    XwCharacterEntity& attacker = *info.m_owner;
    const bool isItself = &attacker == &target;  // hits itself in confusion
    if (!isItself && !DoAttackerGear(info, attacker, target, damage)) return;
    const int kind = target.GetEquipmentType();
    if (target.IsDead() && OneOf(kind, Gear::E_ADD_ATK_OR_SATK_WHEN_CRITICAL_HIT, Gear::E_SILENCE_AMULET,
                                 Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT, Gear::E_SOUL_BELL))
        return;  // these only help a creature that can still fight
    const auto tellIfHurt = [&, before = attacker.GetCurrHp()](const char* line) {
        if (attacker.GetCurrHp() != before) TipAt(target, line);
    };
    switch (kind) {
        case Gear::E_ADD_ATK_DEF_AND_THORNS_WHEN_BE_HIT:
            if (!target.IsDead()) break;
            attacker.DecCurrHp(target.EquipmentPara(1) * float(target.GetDefaultHp()));
            tellIfHurt("BATTLE_DLG_EQ_0017_NEW");
            break;
        case Gear::E_THORNS_WHEN_HURT_BY_DIRECT_DMG:
            if (isItself || XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(Gear::E_THORNS_WHEN_HURT_BY_DIRECT_DMG))
                break;
            attacker.DecCurrHp(target.EquipmentPara(0) * float(attacker.GetDefaultHp()));
            tellIfHurt("BATTLE_DLG_EQ_0019_NEW");
            break;
        case Gear::E_ADD_ATK_OR_SATK_WHEN_CRITICAL_HIT:
            if (info.m_isHitVitalpart) RaiseOneAttack(target);
            break;
        case Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT:
            if (target.Count(Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT) || !Chance(target.EquipmentPara(1))) break;
            target.Count(Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT) = 1;
            Raise(target, Eva);
            TipAt(target, "BATTLE_DLG_EQ_0016_NEW");
            break;
        case Gear::E_COLORFUL_ARMAR: {
            if (isItself || !GearActs(target)) break;
            static constexpr int ILLS[] = {Status::Burn, Status::Freeze, Status::Paralysis, Status::Sleep,
                                           Status::Poison};
            Give(attacker, ILLS[XwGameUtils::RandomRange(0, 4)], target);
            TipAt(target, "BATTLE_GEAR_BITES_BACK");
            break;
        }
        case Gear::E_SILENCE_AMULET:
            if (!target.FindExpceptionDebuffer() || !GearActs(target)) break;
            target.RemoveAllExcBuffer();
            TipAt(target, "BATTLE_CHARM_CURES");
            break;
        case Gear::E_SOUL_BELL:
            if (!Chance(target.EquipmentPara(0))) break;
            target.RandomFiveAbilityLv(true);
            TipAt(target, "BATTLE_SMALL_BELL_CHEERS");
            break;
    }
}

// ---- The fruit, which the creature eats by itself

namespace {
enum : int {
    HEALS = 4012,
    STOPS_PARALYSIS,
    STOPS_BURN,
    STOPS_FREEZE,
    STOPS_POISON,
    STOPS_SLEEP,
    STOPS_ALL
};  // values of m_effectId

int GetPreventedAilment(int effect) {
    switch (effect) {
        case STOPS_PARALYSIS: return Status::Paralysis;
        case STOPS_BURN: return Status::Burn;
        case STOPS_FREEZE: return Status::Freeze;
        case STOPS_POISON: return Status::Poison;
        case STOPS_SLEEP: return Status::Sleep;
        default: return 0;
    }
}
}  // namespace

int XwCharacterEntity::GetBerryEffect() const {
    return !BerriesHaveUsed && m_autoUseBerries && m_autoUseBerries->m_medicineEffectInfo
               ? m_autoUseBerries->m_medicineEffectInfo->m_effectId
               : 0;
}

int XwCharacterEntity::GetBerryItemId() const { return m_autoUseBerries ? m_autoUseBerries->m_id : 0; }
void XwCharacterEntity::ProduceBerries() { BerriesHaveUsed = false; }
bool XwCharacterEntity::IsAutoAddHpBerries() const { return GetBerryEffect() == HEALS; }

void XwCharacterEntity::BerriesAutoAddHp() {
    if (IsAutoAddHpBerries() && GetCurrHp() <= GetDefaultHp() / 2 && !IsExistBuffer(Status::KnockOff)) ConsumeBerries();
}

bool XwCharacterEntity::BerriesCanStopBuffer(int type) {
    const int effect = GetBerryEffect();
    if (!effect || IsExistBuffer(Status::Embargo) ||
        XwFieldBufferMgr::Instance->IsExistBuffer(Field::XwFieldBuffer_MagicRoom))
        return false;
    if (effect == STOPS_ALL && XwCharacterBuffer::IsExceptionBuffer(type)) {
        m_cureType = type;
        return true;
    }
    return GetPreventedAilment(effect) == type && !(type == Status::Sleep && GetCharacteristicId() == Comatose);
}

bool XwCharacterEntity::ConsumeBerries() {
    const int effect = GetBerryEffect();
    for (const auto& [ability, key] :
         {std::pair(Unnerve, "BATTLE_CANT_EAT_BERRY"), std::pair(Deterrence, "BATTLE_DARES_NO_BERRY")})
        if (const auto who = XwBattleDataMgr::GetCurrOpponentByCharacteristic(ability, GetBattleIndex())) {
            Tip(key, who, *this);
            return false;
        }
    if (!effect || (effect == HEALS && IsExistBuffer(Status::HealBlock))) return false;
    BerriesHaveUsed = true;
    if (effect == HEALS)
        Tip("BATTLE_BERRY_HEALS", *this, m_autoUseBerries->m_name,
            AddCurrHp(m_autoUseBerries->m_medicineEffectInfo->m_hpCoverVal));
    else if (const int stopped = effect == STOPS_ALL ? m_cureType : GetPreventedAilment(effect))
        Tip("BATTLE_BERRY_CURES", *this, m_autoUseBerries->m_name, XwCharacterBuffer::GetBuffName(stopped));
    if (GetCharacteristicId() == Unburden) {
        m_speed = m_defaultSpeed * 2;
        TipAt(*this, "BATTLE_EMPTY_HANDED_FASTER");
    } else if (GetCharacteristicId() == CheekPouch) {
        HealAndReport(*this, float(GetDefaultHp() / 3), "BATTLE_BERRY_IN_ITS_CHEEK");
    }
    return true;
}
