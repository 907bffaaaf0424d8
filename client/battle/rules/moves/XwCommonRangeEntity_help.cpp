// Moves without bullets: those that cause statuses, and those that heal.
#include "BattleRules.h"
#include "EntityMessageManager.h"
#include "XwCommonRangeEntity.h"
#include "XwHealing.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Move = XwSkillInfo::SkillId;

// ---- Statuses

Routine XwCommonRangeEntity::DoActiveSkillBuff() {
    co_await Seconds(1);
    if (!m_currUseSkillInfo) co_return EnterIdle();  // the turn has ended meanwhile
    m_view->PlayClip(m_currUseSkillInfo->m_animName);
    m_view->ShowMoveEffects(false);
    m_currUseSkillInfo->ConsumePP(*this, m_targetList);
    m_view->PlayMoveSound(m_currUseSkillInfo->m_inActionSoundInfo);
    HandleSpeSkill(CopyMove());
    for (int uses = IsTriggedSpiritCapture() ? 2 : 1; uses > 0 && !IsDead() && m_currUseSkillInfo; --uses) {
        GiveStatuses();
        if (uses > 1) co_await Seconds(1);
    }
    co_await Seconds(1);
    m_view->HideMoveEffects();
    EnterIdle();
}

void XwCommonRangeEntity::GiveStatuses() {
    const Creatures targets = m_targetList;
    switch (m_currUseSkillInfo->m_id) {
        case Move::Acupressure: return RaiseOneOfSeven();
        case Move::PsychoShift: return PassAilment(targets);
        case Move::PowerTrick: Count(Move::PowerTrick) ^= 1; return;
        case Move::Rest: RemoveAllExcBuffer(); break;  // makes room for sleep, since a creature has only one ailment
        case Move::Aromatherapy:
            Tip("BATTLE_SCENT_CURES_ALL");
            for (const auto& who : m_playerEntity->GetAllEntities()) who->RemoveAllExcBuffer();
            break;
    }
    XwSkillInfo& copy = CopyMove();
    WeatherMgr::Instance->WeatherAffectToSelfBuffer(copy);
    for (const auto& target : targets) {
        if (!target) continue;
        if (target != this && copy.HasMode(XwSkillInfo::MoveMode::E_SOUND) &&
            target->GetCharacteristicId() == Soundproof && TipAt(target, "BATTLE_HEARS_NOTHING"))
            continue;
        RollStatuses(copy.m_buffInfoList);
        target->AddBufferList(copy.m_buffInfoList, *this, 0);
    }
}

void XwCommonRangeEntity::RaiseOneOfSeven() {
    if (m_targetList.empty() || !m_targetList.front()) return;
    const Ref<Creature> target = m_targetList.front();
    if (target->IsHaveSubstitute()) return void(Tip("BATTLE_BEHIND_ITS_DOLL", target));
    std::vector<Stat> open;
    for (const Stat stat : {Atk, Def, SpA, SpD, Spe, Acc, Eva})
        if (CanRise(stat)) open.push_back(stat);
    if (open.empty()) return void(Tip("BATTLE_CANT_GET_BETTER"));
    Raise(target, open[XwGameUtils::RandomRange(0, int(open.size()) - 1)], 2, *this);
}

void XwCommonRangeEntity::PassAilment(const Creatures& targets) {
    const int ailment = FindExpceptionDebufferType();
    bool isPassed = false;
    for (const auto& target : targets)
        if (ailment && target && !target->FindExpceptionDebuffer() && target->GetCharacteristicId() != Synchronize)
            isPassed |= bool(Give(target, ailment, *this));
    if (isPassed) RemoveAllExcBuffer();
    else Tip("BATTLE_NOTHING_TO_PASS_ON");
}

// ---- Healing

Routine XwCommonRangeEntity::DoActiveSkillHealing() {
    const XwCharacterProfHealingInfo plan =
        m_currUseSkillInfo->m_healing ? *m_currUseSkillInfo->m_healing : XwCharacterProfHealingInfo();
    co_await Seconds(1);
    if (!m_currUseSkillInfo) co_return EnterIdle();
    m_view->PlayClip(m_currUseSkillInfo->m_animName);
    if (IsExistBuffer(Status::HealBlock)) {
        m_currUseSkillInfo->ConsumePP(*this, m_targetList);
        TipAt(*this, "BATTLE_CANT_HEAL_NOW");
    } else {
        for (int uses = IsTriggedSpiritCapture() ? 2 : 1; uses > 0 && !IsDead() && m_currUseSkillInfo; --uses) {
            m_view->ShowMoveEffects(false);
            m_view->PlayMoveSound(m_currUseSkillInfo->m_inActionSoundInfo);
            XwSkillInfo& copy = CopyMove();
            RollStatuses(copy.m_buffInfoList);
            AddBufferList(copy.m_buffInfoList, *this, 0);
            co_await Seconds(plan.m_delay);
            if (m_currUseSkillInfo) HealTargets(plan);
        }
    }
    co_await Seconds(plan.m_delayToDestroy > 0 ? plan.m_delayToDestroy : 1);
    m_view->HideMoveEffects();
    EnterIdle();
}

// Returns the fraction of full health that a move restores.
static float HealingShare(int moveId) {
    switch (moveId) {
        case Move::Synthesis:
        case Move::MorningSun:
        case Move::Moonlight:
            if (Sunny()) return 2 / 3.0f;
            if (OneOf(WeatherNow(), BWNONE, BWStrongWinds)) return 0.5f;
            return OneOf(WeatherNow(), BWRain, BWSandstorm, BWHail, BWFog, BWHeavyRain) ? 0.25f : 0;
        case Move::Recover:
        case Move::SlackOff:
        case Move::SafariSweet:
        case Move::SoftBoiled:
        case Move::MilkDrink:
        case Move::Roost: return 0.5f;
        default: return 0;
    }
}

void XwCommonRangeEntity::HealTargets(const XwCharacterProfHealingInfo& plan) {
    XwHealing healing = XwHealing::Create(plan, *this, XwSkillInfo::SkillType::E_SUPER_SKILL);
    if (m_currUseSkillInfo->m_eAttackType == XwSkillInfo::AttackType::E_HEALING_ONE_FOR_ALL) {
        // Taken from the user's own health instead of being paid for
        healing.m_healingHp = PayHpByPercent(0.1f);
        m_view->ShowHpChange(-int64_t(std::nearbyint(healing.m_healingHp)));
    } else {
        const int id = m_currUseSkillInfo->m_id;
        m_currUseSkillInfo->ConsumePP(*this, m_targetList);
        healing.m_healingHp = HealingShare(id) * float(GetDefaultHp());
        if (id == Move::Roost && IsContainElementType(E_FLYING)) Give(*this, Status::Roost, *this, 1);
        BlessingBonus(*this);
    }
    for (const auto& target : Creatures(m_targetList))
        if (target) EntityMessageManager::SendMsg(mId, target->GetId(), XwBattleMsgID::E_BT_HEALING_ONCE, healing);
}
