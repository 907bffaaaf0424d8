// Statuses that moves leave on a creature or its side for some turns.
#include "BattleRules.h"
#include "XwBuffers.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "move_tables.h"
#include "status_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Move = XwSkillInfo::SkillId;
using enum XwVNElementType;

static void DelayNextTurn() { XwBattleDataMgr::now.m_delayStartNextRound = true; }  // leaves time to read the line

// ---- Leech Seed: the seeder receives health from the creature that carries the seeds
void XwLeechSeedBuffer::Created() {
    Messenger::AddListener(XwMacro::BATTLE_SHOW_CHARACTER, this, &XwLeechSeedBuffer::SeedCheckCreater);
}
void XwLeechSeedBuffer::SeedCheckCreater(XwCharacterEntity& newcomer) {
    if (m_creator && m_creator->IsDead() && newcomer.m_playerEntity == m_creator->m_playerEntity) m_creator = newcomer;
}
void XwLeechSeedBuffer::DoBufferActionRoundEnd(int) {
    const Ref<Creature> who = m_owner, creator = m_creator;  // copies, since the status may be destroyed below
    if (who->IsDead()) return;
    if (AbilityOf(who) == MagicGuard) return void(TipAt(who, "BATTLE_ONLY_BLOWS_HURT"));
    TipAt(who, "BATTLE_DLG_BUFFER_01");
    const int64_t before = who->GetCurrHp(), drained = who->GetDefaultHp() / 8;
    if (who->AddCurrHp(-double(drained), {.checkDead = false}) == 0) return;
    if (who->IsDead()) {
        BraveReward(creator);
        who->RemoveBuffer(Status::LeechSeed);
        who->ChangeToDeadState();
    } else {
        if (AbilityOf(who) == Berserk) who->SetDamageedLowerHalfHP(before);
        if (who->IsAutoAddHpBerries()) who->BerriesAutoAddHp();
    }
    if (!creator || creator->IsDead() || creator->IsExistBuffer(Status::HealBlock)) return;
    BlessingBonus(creator);
    AddHp(creator, who->GetCharacteristicId(creator) == LiquidOoze ? -double(drained) : double(drained));
}

// ---- Curse and nightmare: a quarter of full health each turn
static void HurtByQuarter(Creature& who, const char* line, Who creator) {
    DelayNextTurn();
    if (AbilityOf(who) == MagicGuard) return void(TipAt(who, "BATTLE_ONLY_BLOWS_HURT"));
    const int64_t quarter = who.GetDefaultHp() / 4;
    if (quarter < who.GetCurrHp()) AddHp(who, -double(quarter));
    else {
        who.SetCurrHp(0, {.updateView = false});
        BraveReward(creator);
    }
    TipAt(who, line);
}
void XwCurseBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_18"); }
void XwCurseBuffer::DoBufferActionRoundEnd(int) {
    if (!m_owner->IsDead()) HurtByQuarter(*m_owner, "BATTLE_DLG_BUFFER_17", m_creator);
}
void XwCurseBuffer::DoBufferDestroyAction() {
    if (!m_owner->IsDead()) TipAt(m_owner, "BATTLE_DLG_BUFFER_19");
}

void XwNightmareBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_15"); }
void XwNightmareBuffer::DoBufferActionRoundEnd(int) {
    if (!m_owner->IsDead() && m_owner->IsExistBuffer(Status::Sleep))
        HurtByQuarter(*m_owner, "BATTLE_DLG_BUFFER_14", m_creator);
}
void XwNightmareBuffer::DoBufferDestroyAction() {
    if (!m_owner->IsDead()) TipAt(m_owner, "BATTLE_DLG_BUFFER_16");
}

// ---- Partially trapped
void XwPartiallyTrappedBuffer::SetDuration() {
    const bool shorter = OneOf(m_info.m_skillId, Move::MagmaStorm, Move::Infestation);
    m_durationTurn = shorter ? XwGameUtils::RandomRange(4, 5) : XwGameUtils::RandomRange(5, 6);
}
void XwPartiallyTrappedBuffer::DoBufferActionRoundEnd(int) {
    if (!m_owner->IsDead())
        HurtByStatus(*m_owner, double(m_owner->GetDefaultHp() / 8), "BATTLE_DLG_BUFFER_10", m_creator);
}
void XwPartiallyTrappedBuffer::DoBufferDestroyAction() {
    if (!m_owner->IsDead()) TipAt(m_owner, "BATTLE_DLG_BUFFER_13");
}

// ---- Attacks that arrive two turns later and hit the creature that is on the field then
void XwFutureSightBuffer::DoBufferActionRoundEnd(int) {
    if (m_turnCount < 3) return;
    if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(m_info.m_skillId))
        Tip("BATTLE_MOVE_ARRIVES_NOW", row->m_name);
    const Refs<Creature> enemies = Enemies(*m_owner);
    if (enemies.empty()) Tip("BATTLE_MOVE_FINDS_NOBODY");
    else if (m_bulletInfo) {
        m_bulletInfo->SetTargetEntity(enemies[0]);
        m_bulletInfo->m_targetPos =
            m_bulletInfo->m_isHitFoot ? enemies[0]->GetObject().GetLocalPosition() : enemies[0]->GetHitPoint();
        XwBulletManager::CreateBullet(m_bulletInfo->m_targetPos, m_bulletInfo);
    }
    DelayNextTurn();
    m_owner->m_playerEntity->RemoveBuffer(*this);
    Object::Remove(this);
}

// ---- Healing
void XwWishBuffer::DoBufferDestroyAction() {
    if (!m_isAddHp || m_owner->IsDead()) return;
    const int64_t healed = m_owner->AddCurrHp(m_buffValue);  // reports by itself if healing is blocked
    BlessingBonus(m_owner);
    if (healed > 0) TipAt(m_owner, "BATTLE_DLG_BUFFER_9002", m_owner, healed);
}

void XwIngrainBuffer::DoBufferActionRoundEnd(int) {
    if (HealAndReport(*m_owner, double(m_owner->GetDefaultHp() / 16), "BATTLE_DLG_BUFFER_25")) BlessingBonus(m_owner);
}

void XwFateAddHpBuffer::DoBufferActionRoundEnd(int) {
    constexpr int ROW = 400400007;
    const auto row = XwSkillDataMgr::GetBuffInfo(ROW);
    if (!row || m_owner->IsDead()) return;
    const int hp = XwGameUtils::ToInt(row->m_propertyValue * float(m_owner->GetDefaultHp()) / 1000);  // thousandths
    if (hp) AddHp(m_owner, hp);
}

// ---- Perish Song: creatures that have heard it faint at the end of the countdown
void XwPerishSongBuffer::DoBufferStartAction() { TipAt(m_owner, "BATTLE_DLG_BUFFER_20"); }
void XwPerishSongBuffer::DoBufferActionRoundEnd(int) {
    const int left = m_durationTurn - m_turnCount;
    const auto own = XwBattleDataMgr::GetSelfPlayerEntity();
    const bool isOwn = own && own->IsWith(*m_owner->m_playerEntity);
    DelayNextTurn();
    if (left < 1) m_owner->SetCurrHp(0);
    else  // names the side, since both may have the same creature
        TipAt(m_owner, "BATTLE_DLG_BUFFER_21", m_owner, left, Text(isOwn ? "BATTLE_YOURS" : "BATTLE_THEIRS"));
}

// ---- Yawn: the creature falls asleep at the end
void XwYawnBuffer::DoBufferActionRoundEnd(int) {
    if (m_turnCount < m_durationTurn || m_owner->FindExpceptionDebuffer()) return;
    for (const auto& creature : XwBattleDataMgr::GetEntityListByCharacteristic(FierceAtmosphere))
        if (creature->Count(FierceAtmosphere) > 0) return void(TipAt(m_owner, "BATTLE_STUFFY_CANT_SLEEP"));
    m_owner->AddBufferDynamic(Status::Sleep, -1, m_creator, {.triggedType = TriggedType::E_Yawn});
}

// ---- Roost: the flying element is replaced by normal meanwhile
void XwRoostBuffer::DoBufferStartAction() {
    m_element1 = m_owner->m_element1;
    m_element2 = m_owner->m_element2;
    if (m_element1 == E_FLYING) m_owner->ChangeElement1(E_NORMAL);
    else if (m_element1 != E_NONE && m_element2 == E_FLYING) m_owner->ChangeElement2(E_NORMAL);
}
void XwRoostBuffer::DoBufferDestroyAction() {
    if (m_element1 == E_FLYING) m_owner->ChangeElement1(E_FLYING);
    else if (m_element2 == E_FLYING) m_owner->ChangeElement2(E_FLYING);
}

// ---- Rage: attack rises with each hit taken, until the creature uses another move
void XwRageBuffer::DoBufferActionBeHited(XwBullet&) {
    const int before = m_owner->GetStage(Atk);
    m_owner->SetStage(Atk, before + 1);
    if (m_owner->GetStage(Atk) == before) return;
    m_owner->m_view->ShowStageChange(true);
    Tip("BATTLE_ATTACK_UP", m_owner, 1);
}
bool XwRageBuffer::DoBufferActionSkilling(int skillId) {
    if (skillId != Move::Rage) m_owner->RemoveBuffer(Status::Rage);
    return true;
}

// ---- Moves that continue for several turns
void XwThrashBuffer::SetDuration() {
    XwCharacterBuffer::SetDuration();
    switch (m_info.m_skillId) {
        case Move::Thrash:
        case Move::PetalDance:
        case Move::Outrage: m_durationTurn = XwGameUtils::RandomRange(2, 3); break;
        case Move::Uproar: m_durationTurn = 3; break;
        case Move::Rollout: m_durationTurn = 5; break;
    }
}
void XwThrashBuffer::DoBufferActionRoundEnd(int) {
    const Ref<Creature> who = m_owner;
    if (who->IsDead() || OneOf(m_info.m_skillId, Move::Rollout, Move::IceBall, Move::Uproar) ||
        m_turnCount < m_durationTurn)
        return;
    DelayNextTurn();
    Give(who, Status::Confused, who, 3);
    who->RemoveBuffer(Status::ContinuousSkill);
}

// ---- Encore: only the last move can be used. Disable: all moves except the last one
void XwEncoreBuffer::SetDuration() { m_durationTurn = XwGameUtils::RandomRange(3, 7); }
void XwEncoreBuffer::DoBufferStartAction() {
    if (m_owner->m_historySkillList.empty()) return m_owner->RemoveBuffer(Status::Encore);
    SkillId = m_owner->m_historySkillList.back().UseSkillId;
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(SkillId);
    SkillName = row ? row->m_name : std::string();
    TipAt(m_owner, "BATTLE_ENCORE_ONLY", SkillName);
}
void XwDisableBuffer::DoBufferStartAction() {
    if (m_owner->m_historySkillList.empty()) return m_owner->RemoveBuffer(Status::Disable);  // no move used yet
    LastSkillId = m_owner->m_historySkillList.back().UseSkillId;
    if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(LastSkillId))
        TipAt(m_owner, "BATTLE_FORGETS_MOVE", m_owner, row->m_name);
}
// The move may have been chosen before the status began. A move that continues for several turns isn't stopped.
bool XwDisableBuffer::DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) {
    if (move.m_id != LastSkillId || move.m_id == Move::Struggle || m_owner->IsExistStiffBuffType()) return true;
    tips = "BATTLE_CANT_RECALL_MOVE";
    return false;
}

void XwShakeStunBuffer::DoBufferDestroyAction() {
    if (m_owner->IsDead()) return;
    Tip("BATTLE_PAIN_COMES_LATE", m_owner);
    m_owner->DecCurrHp(m_buffValue * float(m_owner->GetDefaultHp()));
}
