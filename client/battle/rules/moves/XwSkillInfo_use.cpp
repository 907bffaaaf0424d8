// The cost of using a move, and how the target affects its power.
#include "BattleRules.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

static int CostOfUse(const Refs<Creature>& others) {
    const auto has = [&](int ability) {
        return std::any_of(others.begin(), others.end(),
                           [&](const auto& other) { return AbilityOf(other) == ability; });
    };
    int cost = has(BugsSinging) ? 2 : 1;
    for (const int ability : {UltimateLight, UltimateWaterGun, UltimatePunch}) cost += has(ability);
    const auto watched = [&](int ability) {  // true: the remaining creatures don't count
        switch (ability) {
            case PsychicPower:
            case DarkBefall:
            case FireAuras:
            case GodGift:
            case Pressure:
            case UltimaDefend:
            case UltimaBind:
            case UltimalWing: ++cost; return true;
            case SPIRIT_FORCE: cost += XwGameUtils::ToInt(Arg(SPIRIT_FORCE, 0)); return true;
            case BLIND_SMOKE: cost += XwGameUtils::ToInt(Arg(BLIND_SMOKE, 1)); return false;
        }
        return false;
    };
    for (const auto& other : others)
        if (Row([&] { return watched(AbilityOf(other)); })) break;
    const auto drains = [](const auto& other) {
        return other->GetEquipmentType() == XwItem::EquipmentType::E_CONSUME_OPPONENT_PP;
    };
    return cost + std::any_of(others.begin(), others.end(), drains);
}

void XwSkillInfo::ConsumePP(XwCharacterEntity& user, const Refs<XwCharacterEntity>& targets) {
    if (std::exchange(m_noComsumePPValue, false) || m_currPPVal <= 0) return;
    Refs<Creature> others;
    for (const auto& target : targets)
        if (target && target != &user) others.push_back(target);
    m_currPPVal = std::max(0, m_currPPVal - CostOfUse(others));
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_PP, user.GetId());
}

// Weights between two ranges, such as 49.95, give the lowest power.
static float PowerByWeight(float weight) {
    if (weight >= 200) return 120;
    if (weight >= 100 && weight <= 199.9f) return 100;
    if (weight >= 50 && weight <= 99.9f) return 80;
    if (weight >= 25 && weight <= 49.9f) return 60;
    if (weight >= 10 && weight <= 24.9f) return 40;
    return 20;
}

void XwSkillInfo::TargetAffectSkill(XwCharacterEntity& target, float power, XwCharacterEntity& attacker) {
    m_skillPower = power;  // undoes the effect of the previous target
    if (OneOf(m_id, SkillId::LowKick, SkillId::GrassKnot)) m_skillPower = PowerByWeight(target.GetWeight(attacker));
    if (IsCrushSkill(m_id) && target.IsExistBuffer(Status::Minimize)) m_skillPower = power * 2;
    if (m_id == SkillId::Earthquake && target.IsExistBuffer(Status::Dig)) m_skillPower = power * 2;
    const SkillPtr& chosen = attacker.m_currUseSkillInfo;
    if (chosen && chosen->m_elementType == XwVNElementType::E_GRASS &&
        XwFieldBufferMgr::Instance->IsFindBuffer(attacker.GetBattleIndex(),
                                                 XwFieldBufferMgr::XwFieldBuffer_GrassyTerrain))
        m_skillPower += power * 0.5f;
    switch (attacker.GetCharacteristicId()) {
        case Rivalry:
            if (AbilityOf(target) == Rivalry || !attacker.GetGender() || !target.GetGender()) break;
            m_skillPower = power * (attacker.GetGender() == target.GetGender() ? 1.25f : 0.75f);
            break;
        case IronFist:
            if (IsPunchType(m_id)) m_skillPower = power * 1.2f;
            break;
        case LiquidMetal:
            if (IsPunchType(m_id)) m_skillPower = power * 1.4f;
            break;
        case SheerForce:
            if (std::any_of(m_bulletList.begin(), m_bulletList.end(),
                            [](const auto& hit) { return !hit.m_buffInfoList.empty(); }))
                m_skillPower = power * 1.3f;
            break;
    }
}

void XwSkillInfo::HandleContinusSkillFaild() {
    if (!HasMode(MoveMode::E_TURN_BY_TURN_ATK) || !m_owner) return;
    const Ref<XwCharacterBuffer> status = m_owner->FindBuffer(Status::ContinuousSkill);
    if (status && status->m_info.m_skillId != SkillId::Rollout && status->m_turnCount < status->m_durationTurn)
        m_owner->RemoveBuffer(Status::ContinuousSkill);
}
