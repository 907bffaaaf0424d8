// All changes of health, what can save a creature from defeat, and its defeat.
#include <algorithm>
#include <cmath>

#include "BattleRules.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwAttackCntx.h"
#include "XwBattlePlayerEntity.h"
#include "XwBullet.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "item_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Gear = XwItem::EquipmentType;
using Move = XwSkillInfo::SkillId;
using Field = XwFieldBufferMgr::XwFieldBufferType;

float XwCharacterEntity::HpPercent() const { return float(GetCurrHp()) / float(GetDefaultHp()); }

// ---- Full health

// At least 1, although another server may send a creature without any health.
void XwCharacterEntity::SetDefaultHp(int64_t hp) {
    m_defaultHp = m_defaultHpLimit = m_currHp = std::max<int64_t>(1, hp);
}
void XwCharacterEntity::UpdateDefaultHp(int64_t hp) { m_defaultHp = hp; }

int64_t XwCharacterEntity::ResetDefaultHp() {
    const int64_t change = GetDefaultHp() - GetDefaultHpLimit();
    m_defaultHp = m_defaultHpLimit;
    return change;
}

// Current health changes by the same amount. The previous change is reverted first, and health doesn't fall below 1.
void XwCharacterEntity::UpdateHpLimit(int64_t change) {
    const int64_t before = GetCurrHp(), withoutLast = before - ResetDefaultHp();
    UpdateDefaultHp(GetDefaultHpLimit() + change);
    if (IsDead()) return;
    SetCurrHp(std::max<int64_t>(1, withoutLast + change), {.checkDead = false});
    m_view->ShowHpChange(GetCurrHp() - before);
}

// ---- Setting health

// Abilities that react to a fatal loss. Returns the health to set.
int64_t XwCharacterEntity::DisPoseCharacteristic(int64_t hp) {
    const int ability = GetCharacteristicId();
    if (hp >= 1 || !OneOf(ability, CURSE_FATE, MERCY)) return hp;
    const auto eachStanding = [&](auto change) {
        for (const auto& who : Opponents(*this))
            if (!who->IsDead()) change(*who);
    };
    if (ability == CURSE_FATE) {
        switch (++Count(CURSE_FATE)) {
            case 1:
                TriggerTip(*this);
                Raise(*this, SpA, 2);
                Raise(*this, Atk, 2);
                Row([&] { hp = XwGameUtils::ToInt(Arg(CURSE_FATE, 0) * float(GetDefaultHp())); });
                break;
            case 2:
                if (!Opponents(*this).empty()) TriggerTip(*this);
                eachStanding([](Creature& who) { who.SetCurrHp(0, {.updateView = false}); });
                break;
        }
        return hp;
    }
    TriggerTip(*this);
    if (++Count(MERCY) > 1) {
        eachStanding([](Creature& who) { who.RemoveAllAbilityLvUpBuffs(); });
        return hp;
    }
    Row([&] {
        const float loss = Arg(MERCY, 0);
        Give(*this, Status::Mercy, *this, 2, Arg(MERCY, 1));
        eachStanding([&](Creature& who) { who.DecCurrHpByPercent(loss); });
    });
    return 1;
}

// Returns the health with which an ability or item revives a creature that has just fainted, or 0.
int64_t XwCharacterEntity::GetRevivalHp() {
    if (++mDeadCount == 1) {
        switch (GetCharacteristicId()) {
            case NirvanaReborn: {
                int64_t hp = 0;
                Row([&] { hp = XwGameUtils::ToInt(Arg(NirvanaReborn, 0) * float(GetDefaultHp())); });
                TipAt(*this, "BATTLE_STANDS_UP_AGAIN");
                return hp;
            }
            case PhoenixNirvana:
                TriggerTip(*this);
                AddFiveAbilityLv(1);
                return GetDefaultHp();
            case InfinitySleep: TriggerTip(*this); return 1;
        }
    }
    if (GetEquipmentType() != Gear::E_REBORN_AMULET || Count(Gear::E_REBORN_AMULET)++) return 0;
    TipAt(*this, "BATTLE_CHARM_REVIVES");
    return GetDefaultHpLimit();
}

void XwCharacterEntity::SetCurrHp(int64_t hp, const SetHpOptions& options) {
    if (m_battleState == XwEntityBattleState::E_DEAD) return;  // a fainted creature stays down
    hp = DisPoseCharacteristic(hp);
    if (hp == 0) hp = GetRevivalHp();
    hp = std::clamp<int64_t>(hp, 0, GetDefaultHp());
    m_currHp = hp;
    if (hp == 0 && options.checkDead) ChangeToDeadState();

    if (hp >= 1 && HpPercent() < 0.2f && GetEquipmentType() == Gear::E_MAGIC_KETTLE && !Count(Gear::E_MAGIC_KETTLE)++) {
        m_currHp = m_defaultHp;
        TipAt(*this, "BATTLE_DRINKS_FROM_JUG");
    }
    if (hp > 0 && GetCharacteristicId() == Calm && !Count(Calm)) {
        Row([&] {
            if (HpPercent() >= Arg(Calm, 0)) return;
            ++Count(Calm);
            Raise(*this, SpD);
            Raise(*this, Def);
            Tip("BATTLE_CLOSES_ITS_SHELL", *this);
        });
    }
    if (options.updateView) Messenger::Broadcast(XwMacro::CST_UPDATE_HP, mId);
}

// ---- Healing and costs

int64_t XwCharacterEntity::AddCurrHp(double amount, const AddHpOptions& options) {
    int64_t hp = XwGameUtils::ToInt(amount);
    if (m_battleState == XwEntityBattleState::E_DEAD) return 0;
    const int64_t full = GetDefaultHp(), current = GetCurrHp();
    if (hp < 0) {
        const int ability = GetCharacteristicId();
        if (current >= full && OneOf(ability, ShadowShield, Multiscale)) {
            TipAt(*this, ability == ShadowShield ? "BATTLE_SHADOW_HALVES_IT" : "BATTLE_SCALES_HALVE_IT");
            hp /= 2;
        }
        if (XwCharacteristicMgr::TimeKeyCharacteristicProc(*this)) return 0;
    } else if (hp > 0 && options.checkHealBlock && IsExistBuffer(Status::HealBlock)) {
        TipAt(*this, "BATTLE_DLG_BUFFER_33");
        return 0;
    }
    int64_t result = std::clamp<int64_t>(current + hp, 0, full);
    if (result == 0 && IsSavedByFocusBand()) result = 1;
    const int64_t change = result - current;
    m_view->ShowHpChange(change);
    SetCurrHp(result, {.updateView = false, .checkDead = options.checkDead});
    if (GetCharacteristicId() == QuickSand && WeatherNow() == BWBigWeather && GetCurrHp() * 2 < full &&
        !Count(QuickSand)++)
        Raise(*this, Eva);
    Messenger::Broadcast(XwMacro::CST_UPDATE_HP, mId);
    return change;
}

void XwCharacterEntity::AddCurrHpByPercent(float fraction) { AddCurrHp(fraction * float(GetDefaultHp())); }

bool XwCharacterEntity::IsSavedByFocusBand() const {
    return GetEquipmentType() == Gear::E_FOCUS_BAND && !m_equipmentSpeArgs.empty() && Chance(m_equipmentSpeArgs[0]);
}

// ---- Losses

// Doesn't hurt the home land's boss, since abilities and items take percentages of its huge health.
void XwCharacterEntity::DecCurrHp(float loss) {
    if (m_eCamp == CampType::E_ENEMY && XwBattleDataMgr::GetKind().opponentStaysHurt) return;
    if (XwCharacteristicMgr::TimeKeyCharacteristicProc(*this)) return;
    SetCurrHp(std::max<int64_t>(0, GetCurrHp() - XwGameUtils::ToInt(loss)));
}

void XwCharacterEntity::DecCurrHpByPercent(float fraction) {
    const int64_t current = GetCurrHp(), amount = XwGameUtils::ToInt(float(GetDefaultHp()) * fraction);
    const int64_t left = std::max<int64_t>(current - amount, 0);
    m_view->ShowHpChange(left - current);
    SetCurrHp(left);
}

float XwCharacterEntity::PayHpByPercent(float fraction) {
    if (XwCharacteristicMgr::TimeKeyCharacteristicProc(*this)) return 0;
    const int64_t amount = XwGameUtils::ToInt(float(GetDefaultHp()) * fraction);
    SetCurrHp(std::max<int64_t>(GetCurrHp() - amount, 1));
    return float(amount);
}

void XwCharacterEntity::SetDamageedLowerHalfHP(int64_t before) {
    const double half = double(GetDefaultHp()) * 0.5;
    if (double(before) >= half && double(GetCurrHp()) < half) Count(Berserk) = 1;
}

// ---- The damage of a hit

int XwCharacterEntity::WeakenByField(XwBullet& bullet, int damage) {
    XwSkillInfo& move = *bullet.m_info->m_bulletSkillInfo;
    if (int fixed = 0; XwGameEntityUtils::HandleSpeSkillHit(bullet, *this, fixed)) damage = fixed;
    XwGameEntityUtils::HandleFieldBufferForDamage(bullet, *this, damage);
    if (IsGuardedFrom(move)) {
        move.HandleContinusSkillFaild();
        TipAt(*this, "BATTLE_GUARDS_ITSELF");
        damage = 0;
    }
    if (move.m_id == Move::WildCharge) AddHp(bullet.m_info->m_owner, float(-(damage / 4)));
    const bool misty = XwFieldBufferMgr::Instance->IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_MistyTerrain);
    return misty && move.m_elementType == XwVNElementType::E_DRAGON ? XwGameUtils::ToInt(float(damage) * 0.5f) : damage;
}

float XwCharacterEntity::EquipmentDamageSub(float damage, Creature& attacker, Creature& target) {
    if (damage <= 0 || target.GetEquipmentType() != Gear::E_REFLECT_GUARD) return damage;
    if (!Chance(target.m_equipmentItemInfo->m_equipEffectInfo->m_buffHitRate)) return damage;
    TipAt(target, "BATTLE_MIRROR_SENDS_BACK");
    attacker.DecCurrHp(damage);
    return 0;
}

// Returns whether something leaves the creature 1 HP although the hit would defeat it.
bool XwCharacterEntity::IsSavedFrom(const XwSkillInfo& move) {
    if (OneOf(move.m_id, Move::HoldBack, Move::FalseSwipe)) return true;
    if (IsSavedByFocusBand()) return TipAt(*this, "BATTLE_CORD_HOLDS");
    return IsExistBuffer(Status::Endure);
}

float XwCharacterEntity::TakeDamage(const XwBullet::Info& hit, int damage) {
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    Creature& attacker = *hit.m_owner;
    damage = XwAttackCntx::ApplyFinalAbilities(attacker, *this, move, damage);
    damage = XwGameUtils::ToInt(EquipmentDamageSub(float(damage), attacker, *this));

    const int64_t current = GetCurrHp();
    int64_t dealt = std::min<int64_t>(damage, current);
    if (dealt == current) {
        const bool sturdy = GetCharacteristicId() == Sturdy && current == GetDefaultHp() &&
                            !XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(attacker.GetCharacteristicId()) &&
                            !XwSkillInfo::IsIgnoreBeHitterCharacteristic(move.m_id);
        if (IsSavedFrom(move) || (sturdy && TipAt(*this, "BATTLE_STAYS_ON_ITS_FEET"))) --dealt;
    }
    if (XwCharacteristicMgr::TimeKeyCharacteristicProc(*this)) return 0;
    SetCurrHp(current - dealt, {.checkDead = false});  // BeHitted handles a defeat
    return float(dealt);
}

float XwCharacterEntity::DecCurrHp(XwBullet& bullet) {
    const XwBullet::Info& hit = *bullet.m_info;
    Creature& attacker = *hit.m_owner;
    const int64_t before = GetCurrHp();
    int damage = int(std::nearbyint(hit.m_finalDamage));
    Row([&] { damage = XwAttackCntx::ApplyTargetAbility(hit, *this, damage); });
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    if (!hit.m_tipStr.empty() && !IsGuardedFrom(move)) TipAt(*this, hit.m_tipStr.c_str(), attacker, *this);
    damage = WeakenByField(bullet, damage);

    float dealt = 0;
    if (!IsExistBuffer(Status::Substitute) || attacker.GetCharacteristicId() == Infiltrator ||
        XwSkillInfo::IsCanIgnoreSubstitute(move.m_id) || move.HasMode(XwSkillInfo::MoveMode::E_SOUND)) {
        dealt = TakeDamage(hit, damage);
    } else {
        if (damage > 0) TipAt(*this, "BATTLE_DOLL_TAKES_IT");
        damage = std::min(damage, m_substituteHp);
        m_substituteHp -= damage;
        dealt = float(damage);
    }
    if (attacker.m_isInChaos && attacker.GetCharacteristicId() == Berserk) attacker.SetDamageedLowerHalfHP(before);
    return dealt;
}

// ---- Defeat

void XwCharacterEntity::ChangeToDeadState() {
    if (m_battleState == XwEntityBattleState::E_DEAD) return;
    const int ability = GetCharacteristicId();
    if (ability == Parasite) {
        for (const auto& enemy : Enemies(*this)) {
            Tip("BATTLE_SEED_ON_IT", enemy);
            Give(enemy, Status::LeechSeed, *this);
        }
    } else if (const auto opponents = ability == PoseidonSoul ? Opponents(*this) : Refs<Creature>();
               !opponents.empty()) {
        TriggerTip(*this);
        for (const auto& who : opponents) {
            Lower(who, Atk, 2, *this);
            Lower(who, SpA, 2, *this);
        }
    }
    XwCharacteristicMgr::HandleStrategicBlockadeLevelProc(*this);
    m_stateMachine.ChangeState(&s_dead);
}
