// Effects of a move that depend on the damage dealt, most of them on its user.
#include "BattleRules.h"
#include "Log.h"
#include "XwBullet.h"
#include "XwFieldBufferMgr.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Move = XwSkillInfo::SkillId;
using Mode = XwSkillInfo::MoveMode;

static void Drain(Who owner, Who target, float damage, float share) {
    if (AbilityOf(target) != LiquidOoze) {
        AddHp(owner, damage * share);
        BlessingBonus(owner);
    } else if (AbilityOf(owner) != MagicGuard) {
        TipAt(target, "BATTLE_TASTES_BITTER");
        AddHp(owner, -damage * 0.5f);
    }
}

static void SweepField(Creature& owner) {
    owner.RemoveBuffer(Status::PartiallyTrapped);
    owner.RemoveBuffer(Status::LeechSeed);
    using enum XwFieldBufferMgr::XwFieldBufferType;
    for (const int trap :
         {XwFieldBuffer_Spikes, XwFieldBuffer_ToxicSpikes, XwFieldBuffer_StealthRock, XwFieldBuffer_StickyWeb})
        XwFieldBufferMgr::Instance->RemoveFieldBuffer(owner.GetBattleIndex(), trap);
}

void XwBullet::BulletDamgeResult(float damage) {
    const Ref<Creature> owner = m_info->m_owner, target = m_info->m_targetEntity;
    if (!owner) return;
    const XwSkillInfo& move = *m_info->m_bulletSkillInfo;
    // clang-format off
    switch (move.m_id) {
        case Move::Absorb:
        case Move::MegaDrain:
        case Move::DreamEater:
        case Move::LeechLife:
        case Move::GigaDrain:
        case Move::DrainPunch:
        case Move::HornLeech:
        case Move::ColorfulZCrystals: Drain(owner, target, damage, 0.5f); break;
        case Move::ParabolicCharge: Drain(owner, target, damage, 0.65f); break;
        case Move::DrainingKiss:
        case Move::OblivionWing: Drain(owner, target, damage, 0.75f); break;
        case Move::TriAttack: {
            constexpr int statuses[] = {Status::Burn, Status::Freeze, Status::Paralysis};
            const int status = statuses[XwGameUtils::Random(3)];
            Give(target, status, owner, -1, 0, 0.2f);
            break;
        }
        case Move::RapidSpin: if (damage > 0) SweepField(*owner); break;
        case Move::PowerUpPunch: Raise(owner, Atk); break;
        case Move::ShowPoint:
            Lower(owner, Def);
            Lower(owner, SpD);
            break;
    }
    // clang-format on
    if (damage > 0 && move.HasMode(Mode::E_STAY_STRAIT)) owner->AddBufferList(move.m_buffInfoList, owner, 0);
}

void XwBullet::BulletDoThorns(float damage) {
    const Ref<Creature> owner = m_info->m_owner, target = m_info->m_targetEntity;
    if (!owner) return;
    const XwSkillInfo& move = *m_info->m_bulletSkillInfo;
    const auto hurt = [&](auto lose) {
        lose();
        owner->m_isAssuranceEffective = true;
    };
    const auto loseShare = [&](float factor) {  // share from the move's table row
        if (move.m_modeArgsList.size() < 2) return Log::Error(Format("Move {0} needs a second argument", move.m_id));
        hurt([&] { owner->BeHitByThorns(move.m_modeArgsList[1] * factor); });
    };
    const auto recoil = [&](float part) {  // 1/part of the damage; nothing happens if that is less than 1 HP
        if (damage < part) return;
        const bool unnamed = OneOf(move.m_id, Move::TakeDown, Move::Submission);
        if (AbilityOf(owner) == RockHead) TipAt(owner, "BATTLE_HARD_HEAD");
        else if (AbilityOf(owner) == MagicGuard)
            unnamed ? Tip("BATTLE_ONLY_BLOWS_HURT_IT", owner) : TipAt(owner, "BATTLE_ONLY_BLOWS_HURT_IT");
        else {
            Tip("BATTLE_MOVE_HURTS_USER");
            hurt([&] { AddHp(owner, -damage / part); });
        }
    };
    // clang-format off
    if (move.HasMode(Mode::E_THORNS)) switch (move.m_id) {
            case Move::JumpKick:
            case Move::HighJumpKick: if (damage == 0 && AbilityOf(owner) != MagicGuard) loseShare(1); break;
            case Move::Struggle: loseShare(XwCharacteristicMgr::IsTriggerParentalBond(*owner) ? 0.5f : 1); break;
            case Move::TakeDown:
            case Move::Submission:
            case Move::HeadCharge: recoil(4); break;
            case Move::DoubleEdge:
            case Move::VoltTackle:
            case Move::FlareBlitz:
            case Move::BraveBird:
            case Move::WoodHammer: recoil(3); break;
            case Move::HeadSmash:
            case Move::LightofRuin: recoil(2); break;
        }
    else if (move.HasMode(Mode::E_MEELEE_ATK) && AbilityOf(target) == IronBarbs && AbilityOf(owner) != MagicGuard) {
        TipAt(target, "BATTLE_IRON_THORNS");
        hurt([&] { Lose(owner, 0.125f); });
    }
    // clang-format on
}
