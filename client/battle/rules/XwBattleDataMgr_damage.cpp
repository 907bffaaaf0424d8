#include <cmath>

#include "BattleRules.h"
#include "XwAttackCntx.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "XwUserDataMgr.h"
#include "XwVNElementCntx.h"
#include "constant_tables.h"

// Keep single precision and the order of operations: all clients of a live fight must get the same numbers.

using namespace BattleRules;
using Mode = XwSkillInfo::MoveMode;

namespace {

constexpr int DAMAGE_CONSTANTS_ROW = 3;

// The factor that the attacker's quality, stars and awakening add to every hit.
float GrowthFactor(const Creature& who, const XwGameDataValue& row) {
    const Card& card = *who.m_cardInfo;
    const auto quality = XwCharacterDataMgr::GetUpgardeAblity(card.quality);
    const auto star = XwCharacterDataMgr::GetStarUpgardeAbility(card.star);
    const float growth = (quality ? quality->m_speed : 0) + (star ? star->m_speedRate : 0) +
                         XwCharacterDataMgr::GetAwakenCoe(card, *who.m_localCharacter);
    return row.m_number5 + growth / (row.m_number6 == 0 ? 1 : row.m_number6);
}

// `hit` is the product of all factors of the hit.
float GetBasicDamage(const XwAttackCntx& cntx, const XwGameDataValue& row, float hit) {
    const float level = float(cntx.m_attackerLv);
    const float strength =
        cntx.m_skillPower * (cntx.m_strength * (level + level + 10)) / (row.m_number1 * cntx.m_targetDef) + 1;
    return cntx.m_skillPower / row.m_number2 + GrowthFactor(*cntx.m_attackerEntity, row) * (hit * strength);
}

void HealBy(Creature& who, float amount) {
    const auto hp = int64_t(std::nearbyint(amount));
    who.SetCurrHp(who.GetCurrHp() + hp);
    if (hp > 0) who.m_view->ShowHpChange(hp);
}

void ExchangeHp(Creature& attacker, Creature& target, float targetShare, float attackerBonus) {
    const float attackerPart = attacker.HpPercent(), targetPart = target.HpPercent();
    const auto set = [](Creature& who, float hp) {
        who.m_view->ShowHpChange(int64_t(hp) - who.GetCurrHp());
        who.SetCurrHp(int64_t(hp));
    };
    set(attacker, targetPart * targetShare * attacker.GetDefaultHp());
    set(target, std::min(1.0f, attackerPart + attackerBonus) * target.GetDefaultHp());
}

}  // namespace

float XwBattleDataMgr::CalcDamage(XwAttackCntx& cntx, std::string& tipStr) {
    const XwGameDataValue& row = *XwUserDataMgr::GetGameDataValueInfo(DAMAGE_CONSTANTS_ROW);
    XwCharacterEntity& attacker = *cntx.m_attackerEntity;
    float element = XwVNElementCntx::GetElementFactor(attacker, *cntx.m_attackSkillInfo, *cntx.m_targetEntity);
    const float spread =
        XwGameUtils::RandomRange(row.m_number3, row.m_number4);  // always drawn, even if the hit does no damage

    tipStr.clear();
    Row([&] { cntx.ApplyAttackerElementAbility(element, tipStr); });
    Row([&] { cntx.ApplyTargetElementAbility(element, tipStr); });

    const bool sacrifice = attacker.m_currUseSkillInfo->m_id == XwSkillInfo::SkillId::FinalGambit;
    if (cntx.m_skillPower == 0 && !sacrifice) return 0;
    if (element > 1) element *= 1 + attacker.GetRates().m_weaknessAtkRate;

    const float factor = cntx.m_stab * cntx.m_criticalFactor * cntx.m_otherFactor;
    const float hit = (cntx.m_isPursuit ? 2.0f : 1.0f) * (spread * 0.01f * (element * factor));
    float damage = GetBasicDamage(cntx, row, hit);

    if (cntx.m_attackSkillInfo->m_skillType == XwSkillInfo::SkillType1::E_Z_SKILL) {
        DisposeZSkill(cntx, damage);
    } else if (sacrifice) {
        damage = float(attacker.GetCurrHp());
        attacker.SetCurrHp(0, {.checkDead = false});
    }
    return damage + XwCharacterEntity::EquipmentDamageAdd(damage, attacker, *cntx.m_targetEntity);
}

float XwBattleDataMgr::EstimateDamage(XwCharacterEntity& attacker, const XwSkillInfo& move, XwCharacterEntity& target) {
    const float element = XwVNElementCntx::GetElementFactor(attacker, move, target);
    if (element == 0) return 0;
    const bool isPhysical = move.m_classType == XwSkillInfo::ClassType::E_PHYSICAL;
    const int defence = isPhysical ? target.GetCurrPhysicalDefend() : target.GetCurrMagicalDefend();
    const float own = attacker.IsContainElementType(move.m_elementType) ? 1.5f : 1;
    return GetBasicDamage({.m_attackerLv = attacker.GetLv(),
                           .m_strength = float(attacker.GetCurrDamage(isPhysical)),
                           .m_skillPower = move.m_skillPower,
                           .m_targetDef = float(std::max(1, defence)),
                           .m_attackerEntity = attacker},
                          *XwUserDataMgr::GetGameDataValueInfo(DAMAGE_CONSTANTS_ROW), element * own);
}

void XwBattleDataMgr::DisposeZSkill(XwAttackCntx& cntx, float& damage) {
    XwCharacterEntity& attacker = *cntx.m_attackerEntity;
    XwCharacterEntity& target = *cntx.m_targetEntity;
    const auto& modes = cntx.m_attackSkillInfo->m_modeList;
    const auto& list = cntx.m_attackSkillInfo->m_modeArgsList;
    if (modes.empty()) return;

    const auto arg = [&](size_t i) { return i < list.size() ? list[i] : 0.0f; };
    const auto whole = [&](size_t i) { return int(std::nearbyint(arg(i))); };
    const auto fallen = [](const XwCharacterEntity& who) {
        return float(who.m_playerEntity->GetDeathEntitys().size());
    };
    const auto levelFits = [&](int n) {
        return n == 0 ? target.m_cardInfo->level == 0 : target.m_cardInfo->level % n == 0;
    };
    const auto drawn = [&] {
        return XwGameUtils::RandomRange(int(std::nearbyint(arg(0) * 100)), int(std::nearbyint(arg(1) * 100))) / 100.0f;
    };
    const float lost = 1 - attacker.HpPercent();
    const int levels = attacker.m_cardInfo->level - target.m_cardInfo->level;
    const int stats = XwCharacterDataMgr::GetLocalAbilityTotal(*attacker.m_cardInfo) -
                      XwCharacterDataMgr::GetLocalAbilityTotal(*target.m_cardInfo);

    switch (modes.front()) {
        case Mode::E_ENEMY_LOSSLIFE_ATK:
            damage += int(arg(0) * float(target.GetDefaultHp() - target.GetCurrHp()));
            break;
        case Mode::E_ENEMY_CURRENTLIFE_ATK: damage += int(arg(0) * float(target.GetCurrHp())); break;
        case Mode::E_BOTHLIFE_ATK: ExchangeHp(attacker, target, arg(0), arg(1)); break;
        case Mode::E_LAST_HURT_ATK:
            if (!target.m_injuryList.empty()) damage += target.m_injuryList.back().InjuryValue;
            break;
        case Mode::E_LAST_CAUSEHARM_ATK: damage += attacker.m_reActDamages; break;
        case Mode::E_ENEMYGRADE_ATK:
            if (levelFits(whole(0))) damage *= whole(1);
            break;
        case Mode::E_ENEMYGRADE_RECAVERY: HealBy(attacker, damage * (levelFits(whole(1)) ? arg(2) : arg(0))); break;
        case Mode::E_SELF_LOSSLIFE_ATK: damage += damage * lost * arg(0); break;
        case Mode::E_SELF_LOSSLIFE_RECAVERY: HealBy(attacker, damage * lost * arg(0)); break;
        case Mode::E_GRADE_ATK:
            if (levels > 0) damage += damage * levels * arg(0);
            break;
        case Mode::E_GRADE_RECAVERY:
            if (levels > 0) HealBy(attacker, damage * levels * arg(0));
            break;
        case Mode::E_ENEMYLIFE_KILL_ATK:
            if (target.HpPercent() < arg(1)) damage = float(target.GetCurrHp());
            HealBy(attacker, damage * arg(0));
            break;
        case Mode::E_ENEMY_DEADPET_ATK: damage += damage * fallen(target) * arg(0); break;
        case Mode::E_ENEMY_DEADPET_RECAVERY: HealBy(attacker, damage * fallen(target) * arg(0)); break;
        case Mode::E_SELF_DEADPET_ATK: damage += damage * fallen(attacker) * arg(0); break;
        case Mode::E_SELF_DEADPET_RECAVERY: HealBy(attacker, damage * fallen(attacker) * arg(0)); break;
        case Mode::E_BOTH_DEADPET_ATK: damage += damage * (fallen(attacker) + fallen(target)) * arg(0); break;
        case Mode::E_BOTH_DEADPET_RECAVERY:
            HealBy(attacker, damage * (fallen(attacker) + fallen(target)) * arg(0));
            break;
        case Mode::E_RACENUM_ATK:
            if (stats > 0) damage += damage * stats * arg(0);
            break;
        case Mode::E_RACENUM_RECAVERY:
            if (stats > 0) HealBy(attacker, damage * stats * arg(0));
            break;
        case Mode::E_SELF_COMBATROUNDS_ATK: damage += damage * arg(0) * (attacker.m_battleTurnCount - 1); break;
        case Mode::E_SELF_COMBATROUNDS_RECAVERY:
            HealBy(attacker, damage * arg(0) * (attacker.m_battleTurnCount - 1));
            break;
        case Mode::E_ENEMY_COMBATROUNDS_ATK: damage += damage * arg(0) * target.m_battleTurnCount; break;
        case Mode::E_ENEMY_COMBATROUNDS_RECAVERY: HealBy(attacker, damage * arg(0) * target.m_battleTurnCount); break;
        case Mode::E_BOTH_COMBATROUNDS_ATK: damage += damage * arg(0) * (now.m_staTurnCount - 1); break;
        case Mode::E_BOTH_COMBATROUNDS_RECAVERY: HealBy(attacker, damage * arg(0) * (now.m_staTurnCount - 1)); break;
        case Mode::E_HURTWAVE_ATK: damage *= drawn(); break;
        case Mode::E_ENEMY_MAXLIFE_HURTWAVE_ATK: damage += drawn() * target.GetDefaultHp(); break;
        case Mode::E_ENEMY_CURRENTLIFE_HURTWAVE_ATK: damage += drawn() * target.GetCurrHp(); break;
    }
}
