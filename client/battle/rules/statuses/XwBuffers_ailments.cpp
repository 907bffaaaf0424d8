// Ailments (burn, freeze, paralysis, poison, sleep) and other statuses that can keep a creature from acting.
#include "BattleRules.h"
#include "XwBuffers.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Move = XwSkillInfo::SkillId;

// Reports the end of an ailment, but not for a creature that has just fainted.
static void ReportEnd(Who who, const char* key) {
    if (!who->IsDead()) TipAt(who, key);
}
static void DelayNextTurn() { XwBattleDataMgr::now.m_delayStartNextRound = true; }  // leaves time to read the line

// What DoBufferActionBeforeSkill returns if the creature can't act: false, and the text key of the reason in `tips`.
static bool RefuseMove(const char* key, std::string& tips) {
    tips = key;
    return false;
}

// ---- Burn
void XwBurnBuffer::DoBufferActionRoundEnd(int) {
    if (m_owner->IsDead()) return;
    const bool heatproof = AbilityOf(m_owner) == Heatproof && TipAt(m_owner, "BATTLE_HEAT_IS_HALVED");
    DelayNextTurn();
    HurtByStatus(*m_owner, double(m_owner->GetDefaultHp() / (heatproof ? 16 : 8)), "BATTLE_DLG_BUFFER_04", m_creator);
}
void XwBurnBuffer::DoBufferDestroyAction() { ReportEnd(m_owner, "BATTLE_DLG_BUFFER_31"); }

// ---- Freeze
bool XwFreezeBuffer::DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) {
    return OneOf(move.m_id, Move::FlameWheel, Move::SacredFire) || RefuseMove("BATTLE_STILL_FROZEN", tips);
}
void XwFreezeBuffer::DoBufferActionRoundEnd(int) {
    if (Chance(0.25f)) m_owner->RemoveBuffer(Status::Freeze);
}
void XwFreezeBuffer::DoBufferDestroyAction() {
    DelayNextTurn();
    ReportEnd(m_owner, "BATTLE_DLG_BUFFER_09");
}

// ---- Paralysis
bool XwParalysisBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string& tips) {
    return !Chance(0.25f) || RefuseMove("BATTLE_STILL_NUMB", tips);
}
void XwParalysisBuffer::DoBufferDestroyAction() { ReportEnd(m_owner, "BATTLE_DLG_BUFFER_24"); }

// ---- Poison
void XwPoisonBuffer::DoBufferStartAction() {
    if (m_info.m_skillId == Move::Toxic) {
        m_isToxic = true;
        m_toxicRatio = 1;
    }
}
void XwPoisonBuffer::DoBufferActionRoundEnd(int) {
    if (m_owner->IsDead()) return;
    const float full = float(m_owner->GetDefaultHp());
    const float damage = m_isToxic ? float(m_toxicRatio) * 0.0625f * full : 0.125f * full;
    if (m_isToxic && m_toxicRatio <= 14) ++m_toxicRatio;
    DelayNextTurn();
    if (AbilityOf(m_owner) != PoisonHeal) return HurtByStatus(*m_owner, damage, "BATTLE_DLG_BUFFER_02", m_creator);
    HealAndReport(*m_owner, double(m_owner->GetDefaultHp() / 8), "BATTLE_LIKES_ITS_POISON");
}
void XwPoisonBuffer::DoBufferDestroyAction() {
    DelayNextTurn();
    ReportEnd(m_owner, "BATTLE_DLG_BUFFER_12");
}

// ---- Sleep
void XwSleepBuffer::SetDuration() {
    m_durationTurn = m_info.m_skillId == Move::Rest ? 3 : XwGameUtils::RandomRange(3, 5);
    if (AbilityOf(m_owner) == EarlyBird) m_durationTurn /= 2;
}
void XwSleepBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_08"); }
bool XwSleepBuffer::DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) {
    return OneOf(move.m_id, Move::Snore, Move::SleepTalk) ||
           (move.m_id == Move::PsychoShift && move.StartByOtherSKill) || RefuseMove("BATTLE_STILL_ASLEEP", tips);
}
void XwSleepBuffer::DoBufferActionRoundEnd(int) {
    if (m_owner->IsDead() || !XwBattleDataMgr::IsCurrOpponentExistCharacteristic(BadDreams, m_owner->GetBattleIndex()))
        return;
    if (AbilityOf(m_owner) == MagicGuard) return void(TipAt(m_owner, "BATTLE_ONLY_BLOWS_HURT"));
    const int64_t damage = m_owner->GetDefaultHp() / 8;
    if (damage < m_owner->GetCurrHp()) AddHp(m_owner, -double(damage));
    else m_owner->SetCurrHp(0, {.updateView = false});
    TipAt(m_owner, "BATTLE_DLG_BUFFER_26");
}
void XwSleepBuffer::DoBufferDestroyAction() {
    DelayNextTurn();
    m_owner->RemoveBuffer(Status::BadDreams);
    ReportEnd(m_owner, "BATTLE_DLG_BUFFER_05");
}

// ---- Confusion: the creature acts, but may hit itself
void XwConfusedBuffer::SetDuration() { m_durationTurn = XwGameUtils::RandomRange(2, 4); }
bool XwConfusedBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string&) {
    m_owner->m_isInChaos = Chance(0.5f);
    return true;
}
void XwConfusedBuffer::DoBufferDestroyAction() {
    m_owner->m_isInChaos = false;
    if (!m_owner->IsExistBuffer(Status::Confused)) ReportEnd(m_owner, "BATTLE_DLG_BUFFER_07");  // may exist twice
}

// ---- Attraction, of two kinds, and flinching
void XwInfatuatedBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_22"); }
bool XwInfatuatedBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string& tips) {
    return !Chance(0.5f) || RefuseMove("BATTLE_ENTRANCED", tips);
}
void XwInfatuatedBuffer::DoBufferDestroyAction() { ReportEnd(m_owner, "BATTLE_DLG_BUFFER_23"); }

void XwAttractBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_22"); }
bool XwAttractBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string& tips) {
    return !Chance(0.5f) || RefuseMove("BATTLE_CANT_BEAR_TO_HIT", tips);
}

bool XwFlinchBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string& tips) {
    return RefuseMove("BATTLE_FLINCHES", tips);
}
