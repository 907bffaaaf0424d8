// Live fights between two players. Both clients simulate the fight: each sends its player's decisions, and the server
// sends the decisions of both players to both clients. Everything that affects the fight must come from these messages
// or from the shared random numbers.
//
// A turn: the players decide, the server sends both actions, the clients play them and report that they are done, and
// the server opens the next turn. Replacing a fainted creature is a turn of its own, without the events of a turn.
#include "BattleView.h"
#include "Engine.h"
#include "Messenger.h"
#include "NetView.h"
#include "OnReply.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwBattleEntityManager.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;
using CampType = XwCharacterEntity::CampType;
using PoolState = XwBattleWavesPool::State;

static constexpr int ROUNDS = 3;
// Values sent instead of a move's id.
static constexpr int NO_MOVE = -1, REPLACEMENT = -2, SKIPPED_TURN = -999;

static WavePoolPtr Next(int camp) {
    return Data::FindUsableWavePool(Data::GetPlayerEntityByCamp(camp)->m_wavePoolList);
}
static bool HasFallen(int camp) { return Data::GetCharacterListByCamp(camp).empty(); }
static void CountDown(bool own) { Messenger::Broadcast(XwMacro::RTP_SHOW_SELF_COUNT_DOWN, own); }

// ---- Messages from the server

void Mgr::OnReady(const MsgNode& reply) {
    if (reply.retCode == 0) {
        m_isRealPvpReady = true;
        Data::now.m_isWithOtherClient = !reply.Read<PVPReadySC>().countsPractice;
        return;
    }
    NetView::current.popup("ready to play has a error, code=" + std::to_string(reply.retCode));
    CloseScene();
}
void Mgr::OnActions(const PVPRoundActionsSC& reply) {
    ResetIdleTime();  // otherwise the player would lose to an opponent who always decides at the last moment
    m_actions.push_back(reply);
}

// A player who leaves has lost, and the fight ends at once for the other one.
void Mgr::OnOffline(const PVPOfflineSC& gone) {
    if (Data::now.m_staBattleFinished) return;
    Data::now.m_hasGivenUp = true;
    StopFighting();
    StartRoutine(&Mgr::Finish, std::ranges::count(gone.battleIndexes, Data::F_GetSelfBattleIndex()) > 0);
}

static bool IsTurnEnd(const PVPRoundActionsSC& list) {
    return std::any_of(list.actions.begin(), list.actions.end(),
                       [](const PVPAction& action) { return action.type == Action::TURN_END; });
}

// ---- Messages to the server

// Sends only one decision per step. If the player taps just when the time runs out, the second decision would otherwise
// count for the next step.
void Mgr::SendDecision(const Data::Side& side) {
    if (!std::exchange(m_isDecisionExpected, false)) return;
    const auto states = [](int camp) { return XwGameEntityUtils::GetRoundStates(*Data::GetPlayerEntityByCamp(camp)); };
    XwGameEntityUtils::RealPvpActionReq(*side, states(CampType::E_PLAYER), states(CampType::E_ENEMY));
    CountDown(false);
}
// If `newcomer` is null, the creature on the field stays.
void Mgr::SendSwitch(const Creature& from, const Creature& newcomer) {
    const Data::Side side = Data::GetSelfPlayerEntity();
    side->SetBattleCmdInfo(Action::CHANGE_VN, REPLACEMENT, HasFallen(CampType::E_PLAYER) ? Creature() : from, newcomer);
    SendDecision(side);
}
void Mgr::DoManualSkill(XwCharacterEntity& who) { SendDecision(who.m_playerEntity); }

// When the time runs out, the move is chosen as in automatic play, and a question about switching is answered with no.
void Mgr::RealPvpOpTimeOutProc() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
    if (m_changeVNQueryFlag) {
        ChangeVNQueryCancel({});
        BattleView::current.closeQuestion();
    } else if (m_staCurrHeroEntity) {
        m_staCurrHeroEntity->SelectSkillByAuto(m_staCurrEnemyEntity);
        SendDecision(m_staCurrHeroEntity->m_playerEntity);
    }
}

// ---- The battle

Routine Mgr::FightOnline() {
    co_await Prepare();
    co_await Until([this] { return m_isRealPvpReady; });
    while (!Data::now.m_staBattleFinished) {
        co_await OpenCombat();
        while (BothStand()) co_await PlayOnlineTurn();
        co_await ReplaceOnline();
    }
}

Routine Mgr::PlayOnlineTurn() {
    if (std::exchange(Data::now.m_delayStartNextRound, false)) co_await Seconds(1.5f);
    AskOnline();
    co_await Until([this] { return !m_actions.empty(); });
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    co_await RunActions(m_actions.front());
    co_await EndOnlineTurn();
}

void Mgr::AskOnline() {
    m_isDecisionExpected = true;
    m_staCurrHeroEntity = Data::GetCharacterListByCamp(CampType::E_PLAYER)[0];
    m_staCurrEnemyEntity = Data::GetCharacterListByCamp(CampType::E_ENEMY)[0];
    XwCharacterEntity& own = *m_staCurrHeroEntity;
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, own);
    for (const Creature& who : {m_staCurrHeroEntity, m_staCurrEnemyEntity}) {
        who->CheckAndResetSubstitute();
        who->m_isSkipThisTurn = false;
        who->StautsNeedSkipRound();
    }
    if (own.m_isSkipThisTurn || own.SelectSkillByBuff()) {
        const int move = own.m_isSkipThisTurn     ? SKIPPED_TURN
                         : own.m_currUseSkillInfo ? own.m_currUseSkillInfo->m_id
                                                  : NO_MOVE;
        own.m_playerEntity->SetBattleCmdInfo(Action::USE_SKILL, move, own, {});
        SendDecision(own.m_playerEntity);
        Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, true);
    } else {
        Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_SKILL_PANEL);
        CountDown(true);
    }
}

// Returns the creature that the player has chosen, or null if it can't come. A fainted creature is always replaced,
// whatever the player has chosen.
static Mgr::Creature FindNewcomer(const Data::Side& side, CreatureId cardId) {
    const WavePoolPtr next = Data::FindUsableWavePool(side->m_wavePoolList, cardId);
    const Mgr::Creature who = next ? next->m_characterList[0] : nullptr;
    return who && (who->m_cardInfo->id == cardId || side->m_currEntityList.empty()) ? who : nullptr;
}

Routine Mgr::RunActions(PVPRoundActionsSC list) {
    m_actions.pop_front();
    CountDown(false);
    Messenger::Broadcast(XwMacro::RTP_SHOW_OPPONENT_COUNT_DOWN, false);
    bool onlySwitches = true;
    for (PVPAction& action : list.actions) {
        const Data::Side side = Data::GetPlayerEntityByBattleIndex(action.actionBattleIndex);
        if (!BothStand()) action.type = Action::CHANGE_VN;  // only replacements are possible now
        if (!side || action.type == Action::TURN_END) continue;
        const Creature who = side->m_currEntityList.empty() ? Creature() : side->m_currEntityList[0];
        side->SetBattleCmdInfo(action.type, action.skillId, who, FindNewcomer(side, action.cardId));
        onlySwitches = onlySwitches && action.type == Action::CHANGE_VN;
    }
    m_hasTurnEnded = onlySwitches;
    if (!onlySwitches) {
        Data::TurnStartProc();
        co_await Seconds(0.1f);
    }
    Data::SortAttacksQueue();
    co_await RunQueue(onlySwitches);
}

Routine Mgr::EndOnlineTurn() {
    co_await EndTurn();
    co_await Seconds(0.5f);
    const Data::Side side = Data::GetSelfPlayerEntity();
    side->SetBattleCmdInfo(Action::TURN_END, 0, {}, {});
    m_isDecisionExpected = true;
    SendDecision(side);
    co_await Until([this] { return !m_actions.empty() && IsTurnEnd(m_actions.front()); });
    m_actions.pop_front();
}

// ---- Replacing fainted creatures

Routine Mgr::ReplaceOnline() {
    const bool enemyFell = HasFallen(CampType::E_ENEMY), ownFell = HasFallen(CampType::E_PLAYER);
    for (const int camp : {CampType::E_PLAYER, CampType::E_ENEMY})
        if (HasFallen(camp)) Data::GetPlayerEntityByCamp(camp)->m_currWavePool->m_state = PoolState::E_ALL_DEAD;
    m_playerEntityDeadCount += ownFell;
    Messenger::Broadcast(XwMacro::CST_BATTLE_WAVE_CLEAR, m_currWaveIndex);

    const bool noOwn = ownFell && !Next(CampType::E_PLAYER), noEnemy = enemyFell && !Next(CampType::E_ENEMY);
    if (noOwn || noEnemy) {
        // If the last creatures of both sides faint together, the side whose creature fainted last has won. Both
        // clients come to the same result.
        const bool lost = noOwn && (!noEnemy || m_lastFaintedCamp != CampType::E_PLAYER);
        co_await EndRound(lost);
        co_return;
    }

    const Creature current = ownFell ? Creature() : m_staCurrHeroEntity;
    const size_t remaining = Data::GetLeftEntityListByCamp(CampType::E_PLAYER).size();
    m_isDecisionExpected = true;
    const bool isLocked = current && current->IsExistBuffer(XwCharacterBuffer::BuffType::ContinuousSkill);
    if (remaining < 2 || isLocked) {
        SendSwitch(current, ownFell ? Next(CampType::E_PLAYER)->m_characterList[0] : Creature());
    } else {
        m_changeVNQueryFlag = true;
        if (ownFell) Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);
        else
            BattleView::current.ask(Text("BATTLE_TIP_IF_CHANGE_VN"),
                                    {this, [] { Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true); }},
                                    {this, [this] { ChangeVNQueryCancel({}); }});
        CountDown(true);
    }
    co_await Until([this] { return !m_actions.empty(); });
    co_await RunActions(m_actions.front());
    co_await EndOnlineTurn();
}

// ---- The end of the battle, or of one of three rounds

Routine Mgr::EndRound(bool lost) {
    if (Data::m_currInstanceInfo.m_isTeamRoundBattle) {
        ++m_teamRoundBattleCount;
        ++(lost ? m_enemyWinTime : m_heroWinTime);
        if (m_teamRoundBattleCount < ROUNDS && std::max(m_heroWinTime, m_enemyWinTime) < 2) {
            co_await NextRound();
            co_return;
        }
        lost = m_heroWinTime < m_enemyWinTime;
    }
    co_await Finish(lost);
}

Routine Mgr::NextRound() {
    Messenger::Broadcast(XwMacro::RTP_HIDE_COUNT_DOWN);
    Data::now.m_staTurnCount = 1;
    WeatherMgr::Instance->ClearWeather();
    XwFieldBufferMgr::Instance->CreateBufferDict();
    co_await Seconds(1);
    BattleView::current.showScore(m_heroWinTime, m_enemyWinTime, m_teamRoundBattleCount);
    co_await Seconds(4.6f);
    CreateSides();
    co_await Prepare();
}
