// The player's decisions, and what happens to the sides while all decisions are executed.
#include "BattleRules.h"
#include "Engine.h"
#include "HasRoom.h"
#include "Messenger.h"
#include "RandomStream.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "XwCharacteristicMgr.h"
#include "XwGameEntityUtils.h"
#include "XwPopupWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwUICharacterBattleSlot.h"

using Mgr = XwRoyalPvpEntityMgr;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;
using PoolState = XwBattleWavesPool::State;

// The target of a move, as in the table of moves.
enum TargetType : int { AN_ENEMY = 1, SELF, ALL_ENEMIES, OWN_CAMP, EVERYBODY, ANYBODY_ELSE };

static constexpr int NOBODY = 0;  // isn't a valid battle index

// ---- Choosing

void Mgr::Ask() {
    const Side own = GetOwn();
    const Creature who = GetPresent(own);
    if (!who) return SendDecision({.type = Action::DO_NOTHING});
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, *who);
    if (who->m_isSkipThisTurn) return SendDecision({.type = Action::DO_NOTHING});
    if (who->SelectSkillByBuff()) return SendMove(*who, ChooseOpponent(*who));
    m_asks = MOVE;
    if (!Data::GetIsAutoPlay()) Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL);
    Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, true);
    if (Data::GetIsAutoPlay()) OnTimeRoundOver();
}

int Mgr::ChooseOpponent(const XwCharacterEntity& who) {
    static RandomStream dice(int(Time::Real() * 1000));  // not a generator that all clients share
    const XwBattlePlayerEntity& own = *who.m_playerEntity;
    if (who.IsExistStiffBuffType() && !own.m_targetList.empty()) return own.m_targetList[0];
    std::vector<int> opponents;
    for (const Side& side : Data::now.m_playerEntityList)
        if (!own.IsWith(*side) && GetPresent(side)) opponents.push_back(side->m_battleIndex);
    return opponents.empty() ? NOBODY : opponents[size_t(dice.Range(0, int(opponents.size())))];
}

rec::List<int> Mgr::ChooseTargets(XwCharacterEntity& who, int aim) {
    const XwBattlePlayerEntity& own = *who.m_playerEntity;
    const int type = who.GetCurrUseSkillTargetType();
    const bool isAimed = type == AN_ENEMY || type == ANYBODY_ELSE;
    if (isAimed && GetPresent(Data::GetPlayerEntityByBattleIndex(aim))) return {aim};
    const auto isTarget = [&](const Side& side) {
        switch (type) {
            case SELF: return side.get() == &own;
            case OWN_CAMP: return own.IsWith(*side);
            case AN_ENEMY:
            case ANYBODY_ELSE:
            case ALL_ENEMIES: return !own.IsWith(*side);
            default: return true;
        }
    };
    rec::List<int> targets;
    for (const Side& side : Data::now.m_playerEntityList)
        if (GetPresent(side) && isTarget(side)) targets.push_back(side->m_battleIndex);
    if (isAimed && targets.size() > 1) targets.resize(1);
    return targets;
}

// Asks for a target only if there are at least two to choose from. Delayed attacks hit the first opponent on the field.
void Mgr::OnManualSkill(XwCharacterEntity& who) {
    using SkillId = XwSkillInfo::SkillId;
    if (m_asks != MOVE && m_asks != TARGET) return;
    const int type = who.GetCurrUseSkillTargetType();
    const bool isDelayed = who.m_currUseSkillInfo &&
                           BattleRules::OneOf(who.m_currUseSkillInfo->m_id, SkillId::FutureSight, SkillId::DoomDesire);
    const auto others = std::ranges::count_if(Data::now.m_playerEntityList, [&](const Side& side) {
        return GetPresent(side) &&
               (type == ANYBODY_ELSE ? side != who.m_playerEntity : !who.m_playerEntity->IsWith(*side));
    });
    if ((type != AN_ENEMY && type != ANYBODY_ELSE) || others < 2 || isDelayed) return SendMove(who, NOBODY);
    m_asks = TARGET;
    ShowTargets({}, false);
    ShowTargets(who, true);
}
void Mgr::ShowTargets(const Creature& chooser, bool visible) {
    Messenger::Broadcast(XwMacro::BATTLE_SELECT_TARGET_VISIBLE, chooser, visible);
}
void Mgr::OnSelectTarget(XwCharacterEntity& target) {
    if (m_asks == TARGET) SendMove(*GetPresent(GetOwn()), target.GetBattleIndex());
}

void Mgr::OnChangeVN(XwCharacterEntity& newcomer) {
    if (m_asks == NEXT_ONE) {
        m_replacement = newcomer;
        m_asks = NOTHING;
    } else if (m_asks != NOTHING) {
        SendDecision({.type = Action::CHANGE_VN, .cardId = newcomer.m_cardInfo->id});
    }
}

// If the player takes too long, chooses a move as in automatic play, or the next creature of the team.
void Mgr::OnTimeRoundOver() {
    const Side own = GetOwn();
    if (m_asks == NEXT_ONE) OnChangeVN(*Data::FindUsableWavePool(own->m_wavePoolList)->m_characterList[0]);
    if (m_asks == NOTHING) return;
    XwCharacterEntity& who = *GetPresent(own);
    const int enemy = ChooseOpponent(who);
    if (m_asks == MOVE) who.SelectSkillByAuto(GetPresent(Data::GetPlayerEntityByBattleIndex(enemy)));
    SendMove(who, enemy);
}
void Mgr::OnAutoPlay(bool on) {
    if (on) OnTimeRoundOver();
}

void Mgr::SendMove(XwCharacterEntity& who, int aim) {
    if (!who.m_currUseSkillInfo) return SendDecision({.type = Action::DO_NOTHING});
    SendDecision({.type = Action::USE_SKILL,
                  .skillId = who.m_currUseSkillInfo->m_id,
                  .targetBattleIndexes = ChooseTargets(who, aim)});
}

void Mgr::StopAsking() {
    m_asks = NOTHING;
    ShowTargets({}, false);
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
}
void Mgr::SendDecision(PVPActionCS decision) {
    StopAsking();
    Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, true);
    const Side own = GetOwn();
    for (const Side& side : Data::now.m_playerEntityList) {
        auto& states = side == own ? decision.selfState : decision.targetState;
        const auto more = XwGameEntityUtils::GetRoundStates(*side);
        states.insert(states.end(), more.begin(), more.end());
    }
    Send(decision);
}
void Mgr::Send(const PVPActionCS& decision) { TcpLcMgr::SendCmdWaitingRequest(decision); }

void Mgr::OnActions(PVPRoundActionsSC decisions) {
    decisions.indexes.insert(decisions.indexes.end(), m_gone.begin(), m_gone.end());
    m_gone.clear();
    DecideForOthers(decisions);
    m_actions.push_back(std::move(decisions));
}

// ---- Switching

Routine Mgr::ChangeCharacter(Creature old, Creature newcomer, bool forced) {
    const Side side = newcomer->m_playerEntity;
    ++m_switches;
    side->m_isChangeFinished = false;
    Data::now.m_changeVNType = ChangeVnType::E_BATTLE_ING;
    if (forced) co_await Seconds(0.8f);

    // Opponents that have chosen Pursuit hit the creature before it leaves.
    for (const Side& other : Data::Sides(Data::now.m_characterPriorityQ)) {
        const Creature who = GetPresent(other);
        if (!who || side->IsWith(*other) || old->IsDead() || !who->m_currUseSkillInfo ||
            who->m_currUseSkillInfo->m_id != XwSkillInfo::SkillId::Pursuit)
            continue;
        old->m_isPursuited = true;
        who->SetTargetList({old});
        who->DoBattleAction();
        co_await Until([&who] { return who->IsIdleOrDead(); });
    }
    if (old->IsDead()) {
        co_await Seconds(1.1f);
    } else {
        forced ? BattleRules::Tip("BATTLE_DRIVEN_OFF", old->m_mastersName, old)
               : BattleRules::Tip("BATTLE_COME_BACK", old);
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_VN_SLOT_STATE, old->m_cardInfo->id,
                             int(XwUICharacterBattleSlot::State::E_NORMAL));
        side->m_currWavePool->m_state = PoolState::E_IDLE;
        XwCharacteristicMgr::HandleForceTractionCharacteristicProc(*newcomer);
        old->m_view->Hide(true);
        old->m_view->DeadChangeColorAndScale();
        co_await Seconds(1.5f);
        old->ChangePetHandleBuff(newcomer, Data::GetFightingEnemyList(old->GetBattleIndex(), true));
        old->RemoveFromEntityList();
        old->GetObject().SetActive(false);
        old->DoActionBeChange();
        old->RemoveAllLimitBuffers();
        co_await Enter(newcomer);
        for (const Creature& who : Data::GetFightingEntityList()) who->F_ChangeTarget(old, newcomer);
    }
    Data::RemoveAttackerQueueByEntity(side);
    side->m_isChangeFinished = true;
    if (--m_switches == 0) Data::now.m_changeVNType = ChangeVnType::E_NONE;
}

void Mgr::OnForceChangeVN(XwCharacterEntity& who) {
    const WavePoolPtr next = Data::FindUsableWavePool(who.GetWavesPoolList());
    if (!next || who.IsDead()) return;
    Data::RemoveAttackerQueueByEntity(who);
    StartRoutine(&Mgr::ChangeCharacter, Creature(who), next->m_characterList[0], true);
}

// ---- Fainted creatures, and players who have left

void Mgr::OnCharacterDead(XwCharacterEntity& who) {
    m_roundKilleds.push_back({.killerBattleIndex = m_currOperation,
                              .targetBattleIndex = who.GetBattleIndex(),
                              .targetCardId = int(who.m_cardInfo->id)});
    m_kills += m_currOperation == Data::m_currInstanceInfo.m_playerStandPos;
}

// When a player leaves, other servers may send only this message, at any moment of a turn.
void Mgr::OnOffline(const PVPOfflineSC& gone) {
    if (HasRoom(m_gone)) m_gone.insert(m_gone.end(), gone.battleIndexes.begin(), gone.battleIndexes.end());
}

// Removes the sides of players who have left. They come with the decisions, so that they disappear at the same moment
// on all clients. Returns true if the fight is over.
bool Mgr::RemovePlayers(const rec::List<int>& gone) {
    for (const int battleIndex : gone) OffLinePlayer(battleIndex);
    if (gone.empty() || !IsOver()) return false;
    const Side own = GetOwn();
    End(!own || IsTeamOut(own));
    return true;
}
void Mgr::OffLinePlayer(int battleIndex) {
    const Side side = Data::GetPlayerEntityByBattleIndex(battleIndex);
    if (!side) return;
    if (side == GetOwn()) TcpLcMgr::CloseNetwork();
    if (side->m_teamMatePlayerEntity) side->m_teamMatePlayerEntity->m_teamMatePlayerEntity = nullptr;
    std::erase(Data::now.m_playerEntityList, side);
    std::erase(Data::now.m_characterPriorityQ, side);
    for (const Creature& who : side->GetAllEntities()) {
        Messenger::Broadcast(XwMacro::E_ROYAL_PLAYER_OFFLINE, *who);
        Destroy(who->GetObject());
    }
    Destroy(side->GetObject());  // including its delayed attacks
}
