#include "XwAttackCntx.h"

#include "BonusType.h"
#include "CreatureStats.h"
#include "XwAttackCntx_build.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "creature.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Move = XwSkillInfo::SkillId;
using Field = XwFieldBufferMgr::XwFieldBufferType;

static bool OnField(int type) { return XwFieldBufferMgr::Instance->IsExistBuffer(type); }

// Returns the value of the creature's first bond bonus of this type for one of these elements, 0 if there is none.
static float Bond(const Creature& who, BonusType type, int element, int element2 = E_ALL) {
    for (const FettersbattleAttributeAdd& bond : who.m_cardInfo->fettersbattleAttributeAdd)
        if (bond.type == type && OneOf(int(bond.vorlElement), element, element2, int(E_ALL)))
            return std::max(0.0f, float(bond.value));
    return 0;
}

static void ElementOfMove(XwAttackBuild& hit) {
    const int side = hit.target.GetBattleIndex();
    float& strength = hit.cntx.m_strength;
    if (hit.element == E_FIRE) {
        if (XwFieldBufferMgr::Instance->IsFindBuffer(side, Field::XwFieldBuffer_WaterSport)) strength *= 0.5f;
        hit.TargetFireAbility();
        if (hit.attacker.Count(FlashFire)) strength *= 1.5f;
    } else if (hit.element == E_ELECTRIC) {
        if (XwFieldBufferMgr::Instance->IsFindBuffer(side, Field::XwFieldBuffer_MudSport)) strength *= 0.5f;
    }
}

// Moves whose power depends on the state of the target or the field.
static void PowerOfMove(XwAttackBuild& hit) {
    float& power = hit.bullet.m_skillPower;
    // clang-format off
    switch (hit.move.m_id) {
        case Move::Earthquake:
        case Move::Magnitude:
        case Move::Bulldoze: if (OnField(Field::XwFieldBuffer_GrassyTerrain)) power *= 0.5f; break;
        case Move::Wake_UpSlap:
            if (!hit.target.IsExistBuffer(Status::Sleep)) break;
            hit.target.RemoveBuffer(Status::Sleep);
            hit.power *= 2;
            break;
        case Move::GyroBall:
            power = std::min(150.0f, float(hit.target.GetSpeed()) * 25 / float(std::max(1, hit.attacker.GetSpeed())));
            break;
        case Move::Brine: if (hit.target.HpPercent() < 0.5f) power = 150; break;
        case Move::Payback: if (hit.target.m_playerEntity->m_hadDoThisAction) power *= 2; break;
        case Move::Assurance: if (hit.target.m_isAssuranceEffective) power *= 2; break;
    }
    // clang-format on
}

static void Bonds(XwAttackBuild& hit) {
    const Creature &attacker = hit.attacker, &target = hit.target;
    float &power = hit.cntx.m_skillPower, &strength = hit.cntx.m_strength;
    if (const float more = Bond(attacker, BonusType::POWER, hit.element)) power *= more;
    if (power > 0) power += float(int(Bond(attacker, BonusType::POWER_FIXED, hit.element)));
    if (const float more = Bond(attacker, BonusType::DEALT_TO, target.m_element1, target.m_element2)) strength *= more;
    if (const float more = Bond(attacker, BonusType::DEALT_WITH, hit.element)) strength *= more;
    if (const float less = Bond(target, BonusType::TAKEN_FROM, attacker.m_element1, attacker.m_element2))
        strength = std::max(0.0f, strength * (2 - less));
    if (const float less = Bond(target, BonusType::TAKEN_WITH, hit.element))
        strength = std::max(0.0f, strength * (2 - less));
}

XwAttackCntx XwAttackCntx::Create(XwBullet::Info& bullet, XwCharacterEntity& target) {
    XwCharacterEntity& attacker = *bullet.m_owner;
    const XwSkillInfo& move = *bullet.m_bulletSkillInfo;
    const Card& card = *attacker.m_cardInfo;
    XwAttackCntx cntx;
    XwAttackBuild hit{cntx, bullet, attacker, target, move, move.m_elementType};
    cntx.m_attackerLv = attacker.GetLv();
    cntx.m_attackSkillInfo = bullet.m_bulletSkillInfo;
    cntx.m_attackerEntity = attacker;
    cntx.m_targetEntity = target;
    cntx.m_criticalFactor =
        bullet.m_isHitVitalpart ? CreatureStats::CRITICAL_DAMAGE + attacker.GetRates().m_criticalDmg : 1;
    cntx.m_strength = bullet.m_damage * attacker.GetEquipmentElementInc(hit.element) * (1 - target.GetRates().m_block);
    ElementOfMove(hit);

    if (card.skillStrengthAdd > 0) hit.power = card.skillStrengthAdd;
    hit.AttackerAbility();
    hit.Atmosphere();
    hit.TargetAbility();
    hit.ElectricAura();
    PowerOfMove(hit);
    if (hit.element == E_ELECTRIC && OnField(Field::XwFieldBuffer_ElectricTerrain) && attacker.IsInGround(attacker))
        hit.power *= 1.5f;
    hit.FairyAura();

    if (attacker.IsContainElementType(hit.element) || XwCharacteristicMgr::IsTriggerGalvanize(attacker))
        hit.SameElement();
    else hit.DifferentElement();
    if (move.HasMode(XwSkillInfo::MoveMode::E_ENEMY_JIUJI_SET_POWER)) cntx.m_stab = 1.5f;

    cntx.m_skillPower = hit.power * bullet.m_skillPower * hit.punchPower;
    if (!XwBattleDataMgr::now.m_isWithOtherClient) cntx.m_skillPower *= XwSkillDataMgr::GetPractice(move.m_id, card);
    if (cntx.m_skillPower > 0) cntx.m_skillPower += float(card.skillStrengthAddValue);
    Bonds(hit);

    const bool critical = bullet.m_isHitVitalpart;
    const bool ignoresStages = OneOf(move.m_id, Move::ChipAway, Move::SacredSword) || AbilityOf(attacker) == Unaware;
    const bool physical = bullet.m_isPhysical || OneOf(move.m_id, Move::Psyshock, Move::Psystrike, Move::SecretSword);
    cntx.m_targetDef = physical ? hit.defence * float(target.GetCurrPhysicalDefend(critical, ignoresStages))
                                : float(target.GetCurrMagicalDefend(critical, ignoresStages));
    cntx.m_targetDef *= 1 - attacker.GetRates().m_penetration;
    cntx.m_targetDef = std::max(1.0f, cntx.m_targetDef);  // the formula divides by it
    cntx.m_isPursuit = target.m_isPursuited;
    return cntx;
}
