// Using a move: everything that can stop or replace it, and the end of the action.
#include "BattleRules.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwBuffers.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "XwTimerMgr.h"
#include "move_tables.h"

using namespace BattleRules;
using enum XwVNElementType;
using Move = XwSkillInfo::SkillId;
using Field = XwFieldBufferMgr::XwFieldBufferType;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;
static constexpr float TIME_TO_READ = 1.8f;     // seconds to read why the move failed
static constexpr float TURN_END_DELAY = 0.01f;  // seconds; includes creatures that leave the queue in the same moment

void XwCharacterEntity::PreEnterActiveSkillState() {
    SetBattleState(XwEntityBattleState::E_NORMAL_SKILL_ATTACK);
    std::string reason;  // text key; {0} is the creature, {1} its move
    const Check check = CheckBeforeMove(reason);
    if (check == Check::LEAVES || IsDead()) return;  // other code continues the action
    if (check == Check::PASSES) return ActiveSkillStateEnter();
    if (check == Check::FAILS) FailMove(reason);
    Invoke(&XwCharacterEntity::EnterIdle, TIME_TO_READ);
}

// ---- Checks before the move itself

XwCharacterEntity::Check XwCharacterEntity::CheckBeforeMove(std::string& reason) {
    const SkillPtr move = m_currUseSkillInfo;
    if (!move) return Check::STOPS;
    if (IsExistBuffer(Status::Flinch)) {
        TipAt(*this, "BATTLE_FLINCHES");
        return Check::STOPS;
    }
    if (OneOf(move->m_id, Move::HealingWish, Move::LunarDance)) return Sacrifice(*move);
    if (XwCharacteristicMgr::PreAttackCharacteristicProc(*move, *this)) return Check::STOPS;
    if (!WeatherMgr::CanUseSkillInWeather(*move)) {
        Tip("BATTLE_MOVE_FAILED", *this, move->m_name);
        return Check::STOPS;
    }
    if (m_eCamp == CampType::E_PLAYER && XwBattleDataMgr::IsImmuneSkill(move->m_id, CampType::E_ENEMY))
        // The last one, since the user itself comes first in the list of a move for all creatures.
        if (const Creatures targets = FindTargetList(move, false); !targets.empty()) {
            Tip("BATTLE_MOVE_USELESS_AGAINST", targets.back(), move->m_name);
            return Check::STOPS;
        }
    if (!PassesMainChecks(reason)) return Check::FAILS;
    if (m_currUseSkillInfo->m_id != Move::BatonPass) return Check::PASSES;
    if (!XwBattleDataMgr::OpenCharacterChangeWindowByBatonPass(*this)) return Check::STOPS;
    m_currUseSkillInfo->ConsumePP(*this, m_targetList);
    return Check::LEAVES;
}

// The creature gives up all its health to heal its successor.
XwCharacterEntity::Check XwCharacterEntity::Sacrifice(const XwSkillInfo& move) {
    if (IsExistBuffer(Status::Sleep)) {
        TipAt(*this, "BATTLE_STILL_ASLEEP");
        return Check::STOPS;
    }
    if (IsExistBuffer(Status::Taunt)) {
        TipAt(*this, "BATTLE_ONLY_WANTS_TO_HIT");
        return Check::STOPS;
    }
    if (Waiting(*this).empty()) {
        Tip("BATTLE_NOBODY_ELSE_LEFT");
        return Check::STOPS;
    }
    m_playerEntity->m_needProcessHealingWish = true;
    m_playerEntity->m_needHealingAllPP = move.m_id == Move::LunarDance;
    SetCurrHp(0, {.updateView = false});
    return IsDead() ? Check::LEAVES : Check::STOPS;  // it may have been revived
}

// ---- The move itself

bool XwCharacterEntity::PassesMainChecks(std::string& reason) {
    XwBattleDataMgr::RemoveFreezeDebuffByUseSkill(m_currUseSkillInfo->m_id, *this);
    bool ok = true;
    for (const auto& status : Refs<XwCharacterBuffer>(m_buffList))  // without a break: all of them must be called
        if (status && !status->DoBufferActionBeforeSkill(*m_currUseSkillInfo, reason)) ok = false;
    if (IsDead()) return false;
    TurnIntoStruggle();
    m_historySkillList.push_back(
        {m_currUseSkillInfo->m_id, false, XwBattleDataMgr::now.m_staTurnCount, m_currUseSkillInfo->m_classType});
    const auto fail = [&] {
        reason = "BATTLE_MOVE_FAILED";
        return false;
    };
    if (ok && IsImprisoned(m_currUseSkillInfo->m_id)) ok = fail();
    if (m_isInChaos) {
        if (const SkillPtr hurtsItself = FindSpecialSkillInfo(Move::NoPropertySkill)) SetCurrUseSkillInfo(hurtsItself);
        m_historySkillList.back().IsFaild = true;
    }
    FindTargetList(m_currUseSkillInfo, false);
    if (IsHaveSubstitute()) m_view->HideSubstituteAvatar();
    RemoveBuffer(Status::DestinyBond);
    RemoveBuffer(Status::Grudge);
    if (m_targetList.empty()) return false;
    if (ok) {
        HandleMetronome();
        ok = HandleAssistSkill() ? PreHandleSpeSkill(reason) : fail();
    }
    if (m_targetList.empty()) return false;
    if (const auto target = m_targetList.front(); target && !PassesGuards(*target, reason)) ok = false;
    if (IsDead()) return false;
    if (ok && !XwGameEntityUtils::IsUseSkillFailInGravity(*m_currUseSkillInfo)) {
        reason = "BATTLE_TOO_HEAVY_FOR_MOVE";
        ok = false;
    }
    return ok;
}

void XwCharacterEntity::TurnIntoStruggle() {
    const auto mustGiveUp = [&] {
        const XwSkillInfo& move = *m_currUseSkillInfo;
        const auto encore = FindStatus<XwEncoreBuffer>(Status::Encore);
        return (IsExistBuffer(Status::Taunt) && move.m_classType == STATUS) ||
               (IsExistBuffer(Status::Torment) && m_historySkillList.size() >= 2 &&
                m_historySkillList.back().UseSkillId == move.m_id) ||
               (encore && encore->SkillId != move.m_id);
    };
    if (!mustGiveUp()) return;
    if (const SkillPtr struggle = FindSpecialSkillInfo(Move::Struggle)) m_currUseSkillInfo = struggle;
}

// Protections on the target's side, and damage that awaits the attacker and may defeat it.
bool XwCharacterEntity::PassesGuards(Creature& target, std::string& reason) {
    const SkillPtr move = m_currUseSkillInfo;
    const auto guard = [&](int type) {
        return XwFieldBufferMgr::Instance->IsFindBuffer(target.GetBattleIndex(), type);
    };
    bool ok = true;
    if (guard(Field::XwFieldBuffer_QuickGuard)) ok = m_playerEntity->GetCurrUseSkillPriority() <= 0;
    else if (guard(Field::XwFieldBuffer_CraftyShield))
        ok = move->m_classType != STATUS || move->m_id == Move::PerishSong;
    if (target.IsExistBuffer(Status::Protect) && move->HasMode(XwSkillInfo::MoveMode::E_MEELEE_ATK)) {
        if (target.Count(Move::KingShield)) Lower(*this, Atk, 2);
        if (target.Count(Move::SpikyShield)) Lose(*this, 0.125f);
    }
    if (!IsExistBuffer(Status::Powder) || move->m_elementType != E_FIRE) return ok;
    move->ConsumePP(*this, m_targetList);
    RemoveBuffer(Status::Powder);
    Lose(*this, 0.25f);
    reason = "BATTLE_POWDER_EXPLODES";
    return false;
}

void XwCharacterEntity::FailMove(const std::string& reason) {
    XwSkillInfo& move = *m_currUseSkillInfo;
    if (OneOf(move.m_id, Move::Rototiller, Move::FlowerShield)) move.ConsumePP(*this, m_targetList);
    // In confusion, the chosen move has already been replaced.
    const auto chosen =
        m_isInChaos ? XwSkillDataMgr::GetActiveSkillInfo(m_historySkillList.back().UseSkillId) : nullptr;
    const std::string name = chosen ? chosen->m_name : move.m_name;
    if (!reason.empty() && reason != "BATTLE_MOVE_FAILED") TipAt(*this, reason.c_str(), *this, name);
    TipAt(*this, "BATTLE_MOVE_FAILED", *this, name);
    if (IsHaveSubstitute()) m_view->ShowSubstituteAvatar();
    CantAttackRemoveBuffer();
    m_historySkillList.back().IsFaild = true;
    move.SetOwner(*this);
    move.HandleContinusSkillFaild();
}

// Cancels a move that was being prepared.
void XwCharacterEntity::CantAttackRemoveBuffer() {
    for (const int type : {Status::Dive, Status::EnergyCharge, Status::Fly, Status::Dig, Status::ShadowForce})
        RemoveBuffer(type);
    if (const auto patience = FindBuffer(Status::Bide);
        patience && patience->m_oldTurn + 1 != XwBattleDataMgr::now.m_staTurnCount)
        RemoveBuffer(Status::Bide);
}

void XwCharacterEntity::ActiveSkillStateEnter() {
    for (const auto& status : Refs<XwCharacterBuffer>(m_buffList))
        if (status) status->DoBufferActionSkilling(m_currUseSkillInfo->m_id);
    if (!m_isInChaos) {
        XwCharacteristicMgr::TellWhyFirst(*m_currUseSkillInfo, *this);
        TipAt(*this, "BATTLE_USES_MOVE", *this, m_currUseSkillInfo->m_name);
    } else if (!HasCordAgainstConfusion()) {
        TipAt(*this, "BATTLE_HITS_ITSELF");
    }
}

// ---- The end of the action, whether the move worked or not

void XwCharacterEntity::ActiveSkillStateExit() {
    if (m_currUseSkillInfo) ChangeOrderOfOthers(m_currUseSkillInfo->m_id);
    XwBattleDataMgr::RemoveAttackerQueueByEntity(*this);
    CheckAndResetSubstitute();
    if (IsHaveSubstitute()) m_view->ShowSubstituteAvatar();
    XwBattleDataMgr::now.m_waitingForTurnEnd = true;
    XwTimerMgr::StartTimer(XwTimerID::E_CHECK_IF_TURN_END, TURN_END_DELAY,
                           Callback(this, &XwCharacterEntity::CheckIfTurnEnd));
}

void XwCharacterEntity::ChangeOrderOfOthers(int skillId) {
    if (!OneOf(skillId, Move::Quash, Move::AfterYou)) return;
    auto& queue = XwBattleDataMgr::now.m_characterPriorityQ;
    const auto target = m_targetList.First();
    const auto place = std::ranges::find(queue, target ? target->m_playerEntity : Ref<XwBattlePlayerEntity>());
    const bool waits = target && place != queue.end();
    if (skillId == Move::Quash) {
        if (waits) std::rotate(place, place + 1, queue.end());
    } else if (waits && target->m_currUseSkillInfo && XwBattleDataMgr::now.m_isUseAfterYouCount == 1)
        std::rotate(queue.begin(), place, place + 1);
    else Tip("BATTLE_NOTHING_HAPPENS");
}

// The turn doesn't end while a creature is being replaced, so that its successor takes part in the end of the turn.
void XwCharacterEntity::CheckIfTurnEnd() {
    if (!XwBattleDataMgr::IsMultySide() && !XwBattleDataMgr::now.m_staBattleFinished &&
        XwBattleDataMgr::IsCharacterQueueEmpty() && !XwBattleDataMgr::IsSwitching())
        Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, XwBattleDataMgr::now.m_staTurnCount);
    XwBattleDataMgr::now.m_waitingForTurnEnd = false;
}
