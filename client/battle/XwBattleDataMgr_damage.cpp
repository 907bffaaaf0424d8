#include <cmath>

#include "BattleRules.h"
#include "XwAttackCntx.h"
#include "XwBattleHudText.h"
#include "XwCharacterDataMgr.h"
#include "XwUserDataMgr.h"
#include "XwVNElementCntx.h"
#include "formula_constants_starters_centre_buffs.h"

// Single precision in the written order: every machine of a real-time fight must reach the same number.

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

namespace {

constexpr int DAMAGE_CONSTANTS_ROW = 3;

std::string Line(const char* key, const Creature& who) { return Text(key, who.m_characterName); }

void AttackerAbility(XwAttackCntx& cntx, float& element, std::string& tipStr) {
    const Creature& attacker = *cntx.m_attackerEntity;
    switch (const int ability = attacker.GetCharacteristicId()) {
        case TintedLens:
            if (element <= 0 || element >= 1) break;
            tipStr = Line("BATTLE_DLG_122", attacker);
            element *= 2;
            break;
        case Kill:
            if (cntx.m_attackSkillInfo->m_classType == XwSkillInfo::ClassType::E_STATUS) break;
            if (cntx.m_targetEntity->HpPercent() >= Arg(ability, 0)) break;
            cntx.m_skillPower *= Arg(ability, 1) + 1;
            Tip("BATTLE_DLG_1046_1", attacker);
            break;
        case ForceRestraint:
            if (element <= 1 || cntx.m_skillPower <= 0) break;
            cntx.m_skillPower *= Arg(ability, 0) + 1;
            Tip("BATTLE_DLG_1048_1", attacker);
            break;
    }
}

void TargetAbility(XwAttackCntx& cntx, float& element, std::string& tipStr) {
    Creature& attacker = *cntx.m_attackerEntity;
    Creature& target = *cntx.m_targetEntity;
    const bool hurts = cntx.m_damage > 0 && cntx.m_skillPower > 0;
    switch (const int ability = target.GetCharacteristicId(&attacker)) {
        case Filter:
        case SolidRock:
            if (element <= 1) break;
            element *= 0.75f;
            tipStr = Line(ability == Filter ? "BATTLE_DLG_123" : "BATTLE_DLG_126", attacker);
            break;
        case FurCoat:
            if (attacker.m_currUseSkillInfo->m_classType != XwSkillInfo::ClassType::E_PHYSICAL) break;
            element *= 0.5f;
            tipStr = Line("BATTLE_DLG_232", target);
            break;
        case VineArmor:
            if (element <= 1 || !hurts) break;
            cntx.m_damage *= 1 - Arg(ability, 1);
            Tip("BATTLE_DLG_1096_1", target, attacker);
            break;
        case WindArmor:
        case StealBody:
            if (!hurts) break;
            cntx.m_damage *= 1 - Arg(ability, 0);
            Tip(ability == WindArmor ? "BATTLE_DLG_1097_1" : "BATTLE_DLG_1101_1", target, attacker);
            break;
        case MaximunPower:
            if (element <= 1 || target.HpPercent() >= Arg(ability, 0)) break;
            element = 1;
            XwCharacteristicMgr::ShowCharacteristicTip(target, Text("BATTLE_DLG_RESTRAIN_IMM"));
            break;
    }
}

// What quality, stars and awakening add to every hit.
float GrowthFactor(const Creature& who, const XwGameDataValue& row) {
    const Card& card = *who.m_cardInfo;
    const auto* quality = XwCharacterDataMgr::GetUpgardeAblity(card.quality);
    const auto* star = XwCharacterDataMgr::GetStarUpgardeAbility(card.star);
    const float growth = (quality ? quality->m_speed : 0) + (star ? star->m_speedRate : 0) +
                         XwCharacterDataMgr::GetAwakenCoe(card, *who.m_localCharacter);
    return row.m_number5 + growth / (row.m_number6 == 0 ? 1 : row.m_number6);
}

void HealBy(Creature& who, float amount) {
    const auto hp = int64_t(std::nearbyint(amount));
    who.SetCurrHp(who.GetCurrHp() + hp, true, true);
    who.ShowHudText("+" + std::to_string(hp), XwBattleHudText::F_GREEN_FONT);
}

void ExchangeHp(Creature& attacker, Creature& target, float targetShare, float attackerBonus) {
    const float attackerPart = attacker.HpPercent(), targetPart = target.HpPercent();
    const auto set = [](Creature& who, float hp) {
        who.ShowHpChange(int64_t(hp) - who.GetCurrHp());
        who.SetCurrHp(int64_t(hp), true, true);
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
        XwGameUtils::RandomRange(row.m_number3, row.m_number4);  // drawn even when the hit does nothing

    tipStr.clear();
    Row([&] { AttackerAbility(cntx, element, tipStr); });
    Row([&] { TargetAbility(cntx, element, tipStr); });

    const bool sacrifice = attacker.m_currUseSkillInfo->m_id == XwSkillInfo::SkillId::FinalGambit;
    if (cntx.m_skillPower == 0 && !sacrifice) return 0;
    if (element > 1) element *= 1 + attacker.m_ability.m_weaknessAtkRate;

    const float factor = cntx.m_stab * cntx.m_criticalFactor * cntx.m_otherFactor;
    const float hit = (cntx.m_isPursuit ? 2.0f : 1.0f) * (spread * 0.01f * (element * factor));
    const float level = float(cntx.m_attackerLv);
    const float strength =
        cntx.m_skillPower * (cntx.m_damage * (level + level + 10)) / (row.m_number1 * cntx.m_targetDef) + 1;
    float damage = cntx.m_skillPower / row.m_number2 + GrowthFactor(attacker, row) * (hit * strength);

    if (cntx.m_attackSkillInfo->m_skillType == XwSkillInfo::SkillType1::E_Z_SKILL) {
        DisposeZSkill(cntx, damage);
    } else if (sacrifice) {
        damage = float(attacker.GetCurrHp());
        attacker.SetCurrHp(0, true, false);
    }
    return damage + XwCharacterEntity::EquipmentDamageAdd(damage, attacker, *cntx.m_targetEntity);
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
        case 100: damage += int(arg(0) * float(target.GetDefaultHp() - target.GetCurrHp())); break;
        case 101: damage += int(arg(0) * float(target.GetCurrHp())); break;
        case 102: ExchangeHp(attacker, target, arg(0), arg(1)); break;
        case 103:
            if (!target.m_injuryList.empty()) damage += target.m_injuryList.back().InjuryValue;
            break;
        case 104: damage += attacker.m_reActDamages; break;
        case 105:
            if (levelFits(whole(0))) damage *= whole(1);
            break;
        case 106: HealBy(attacker, damage * (levelFits(whole(1)) ? arg(2) : arg(0))); break;
        case 107: damage += damage * lost * arg(0); break;
        case 108: HealBy(attacker, damage * lost * arg(0)); break;
        case 109:
            if (levels > 0) damage += damage * levels * arg(0);
            break;
        case 110:
            if (levels > 0) HealBy(attacker, damage * levels * arg(0));
            break;
        case 111:
            if (target.HpPercent() < arg(1)) damage = float(target.GetCurrHp());
            HealBy(attacker, damage * arg(0));
            break;
        case 112: damage += damage * fallen(target) * arg(0); break;
        case 113: HealBy(attacker, damage * fallen(target) * arg(0)); break;
        case 114: damage += damage * fallen(attacker) * arg(0); break;
        case 115: HealBy(attacker, damage * fallen(attacker) * arg(0)); break;
        case 116: damage += damage * (fallen(attacker) + fallen(target)) * arg(0); break;
        case 117: HealBy(attacker, damage * (fallen(attacker) + fallen(target)) * arg(0)); break;
        case 118:
            if (stats > 0) damage += damage * stats * arg(0);
            break;
        case 119:
            if (stats > 0) HealBy(attacker, damage * stats * arg(0));
            break;
        case 120: damage += damage * arg(0) * (attacker.m_battleTurnCount - 1); break;
        case 121: HealBy(attacker, damage * arg(0) * (attacker.m_battleTurnCount - 1)); break;
        case 122: damage += damage * arg(0) * target.m_battleTurnCount; break;
        case 123: HealBy(attacker, damage * arg(0) * target.m_battleTurnCount); break;
        case 124: damage += damage * arg(0) * (m_staTurnCount - 1); break;
        case 125: HealBy(attacker, damage * arg(0) * (m_staTurnCount - 1)); break;
        case 126: damage *= drawn(); break;
        case 127: damage += drawn() * target.GetDefaultHp(); break;
        case 128: damage += drawn() * target.GetCurrHp(); break;
    }
}
