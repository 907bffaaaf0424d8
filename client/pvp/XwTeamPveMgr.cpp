#include "XwTeamPveMgr.h"

#include <nlohmann/json.hpp>

#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwMatchSide.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"

XW_COMPONENT(XwTeamPveMgr)

using Mgr = XwTeamPveMgr;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;

void Mgr::Created() {
    // Seconds between requests: the teammate's decisions arrive with the next reply.
    constexpr float POLL_INTERVAL = 0.5f;
    XwTeamPvpEntityMgr::Created();
    XwTeamsData::SetOldTeamCardList(Data::m_currInstanceInfo.m_playerCardList);  // for comparison in the result
    OnReply(&Mgr::OnResult, [] { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); });
    m_isShared = Data::m_currInstanceInfo.m_seed != 0;
    if (!m_isShared) return;
    OnReply(&Mgr::OnBroadcast, &Mgr::GoOnAlone, OWN_WORDS);
    OnReply(&Mgr::OnMate);
    InvokeReal(&Mgr::Poll, POLL_INTERVAL, POLL_INTERVAL);
}
// The map waits for this event, so it is sent whenever the scene ends, for whatever reason.
void Mgr::Destroyed() {
    XwTeamPvpEntityMgr::Destroyed();
    Messenger::Broadcast(XwMacro::E_TEAM_PVE_BATTLE_FINISH, Data::m_currInstanceInfo.m_id, m_isWon);
}

// ---- Participants

// Each difficulty has an enemy team for the player and one for the teammate. `player` is 0 or 1.
static int GetWildTeam(const XwLocalNpc& boss, int difficulty, int player) {
    const int teams[] = {boss.m_petListId,  boss.m_petListId2, boss.m_petListId3, boss.m_petListId4,
                         boss.m_petListId5, boss.m_petListId6, boss.m_petListId7, boss.m_petListId8,
                         boss.m_petListId9, boss.m_petListId10};
    return teams[2 * (std::clamp(difficulty, 1, 5) - 1) + player];
}

// There are as many enemy teams as players.
std::vector<Mgr::Seat> Mgr::GetSeats() const {
    enum { PLAYERS = 1, WILD };
    const BattleInfo& info = Data::m_currInstanceInfo;
    const PlayerId playerId = XwPlayer::Instance->GetId();
    std::vector<Seat> seats;
    if (!m_isShared) {
        const auto own = info.m_playerCardList.empty() ? XwTeamsData::GetPveTeamCardList() : info.m_playerCardList;
        seats.push_back({XwMatchSide::GetOwn(own), 1, PLAYERS});
    }
    for (const PVPPlayer& player : info.m_pvePlayerList) {
        const bool isOwn = player.playerId == playerId;
        if ((m_isShared || !isOwn) && seats.size() < 2) seats.push_back({player, isOwn ? 1 : 2, PLAYERS});
    }
    for (size_t i = 0, players = seats.size(); i < players && info.m_npcInfo; ++i) {
        const auto* team = XwSceneDataMgr::GetNpcPetList(GetWildTeam(*info.m_npcInfo, info.m_Difficulty, int(i)));
        if (!team) continue;
        BattleInfo wild;
        for (const int enemy : *team) wild.AddEnemy(enemy, {.gender = 1 + int(wild.m_enemyList.size()) % 2});
        Seat seat{{.name = info.m_npcInfo->m_name}, 3 + int(i), WILD, wild.m_localEnemyInfoList};
        for (const CardPtr& card : wild.m_enemyList) {
            card->id = CreatureId(-1 - int(seat.player.defCards.size()));
            seat.player.defCards.push_back(*card);
        }
        seats.push_back(seat);
    }
    for (size_t i = 0; i < seats.size(); ++i) seats[i].player.battleIndex = int(i) + 1;
    return seats;
}

// ---- Decisions

static std::string Write(const PVPAction& action) {
    return nlohmann::ordered_json{
        {"playerId", -1},
        {"actionBattleIndex", int(action.actionBattleIndex)},
        {"cardId", int64_t(action.cardId)},
        {"skillId", int(action.skillId)},
        {"targetBattleIndex", -1},
        {"targetBattleIndexes", std::vector<int>(action.targetBattleIndexes.begin(), action.targetBattleIndexes.end())},
        {"type", int(action.type)}}
        .dump();
}
static PVPAction Read(const std::string& text) {
    const auto json = nlohmann::json::parse(text);
    PVPAction action{.type = json.at("type"),
                     .actionBattleIndex = json.at("actionBattleIndex"),
                     .skillId = json.at("skillId"),
                     .cardId = CreatureId(json.at("cardId").get<int64_t>())};
    for (const int target : json.at("targetBattleIndexes")) action.targetBattleIndexes.push_back(target);
    return action;
}

void Mgr::Send(const PVPActionCS& decision) {
    enum { CAPTAIN = 1, OTHER };
    const int own = GetOwn()->m_battleIndex;
    PVPRoundActionsSC all{.actions = {{.type = decision.type,
                                       .actionBattleIndex = own,
                                       .skillId = decision.skillId,
                                       .targetBattleIndexes = decision.targetBattleIndexes,
                                       .cardId = decision.cardId}}};
    if (!m_isShared) return OnActions(all);
    m_sent = all;
    m_polls = 0;
    if (own == CAPTAIN) {
        all.actions.push_back({.actionBattleIndex = OTHER});  // placeholder: the teammate's client sends this one
        DecideForOthers(all);
    }
    for (const PVPAction& action : all.actions)
        if (own != CAPTAIN || action.actionBattleIndex != OTHER)
            HttpMgr::HttpCmdWaitingRequest(
                DoubleZoneBroadcastCS{.battbleIndex = action.actionBattleIndex, .msg = Write(action)});
}
void Mgr::OnBroadcast(const DoubleZoneBroadcastSC& all) {
    constexpr size_t SIDES = 4;
    if (all.msg.empty()) return GoOnAlone();
    if (all.msg.size() != SIDES || !m_sent) return;
    PVPRoundActionsSC decisions;
    try {
        for (const std::string& message : all.msg) decisions.actions.push_back(Read(message));
    } catch (const nlohmann::json::exception&) {
        return GoOnAlone();  // as if the teammate had left
    }
    m_sent.reset();
    OnActions(decisions);
}

// A message without a decision means that the player leaves the fight.
void Mgr::Leave(int attempt) {
    if (Data::m_currInstanceInfo.m_seed != 0)
        HttpMgr::HttpCmdWaitingRequest(DoubleZoneBroadcastCS{.battbleIndex = GetOwn()->m_battleIndex});
    XwTeamPvpEntityMgr::Leave(attempt);
}

// The teammate has left. From now on, this client decides for them, too.
void Mgr::GoOnAlone() {
    if (!std::exchange(m_isShared, false)) return;
    CancelInvoke(&Mgr::Poll);
    for (const PVPPlayer& player : Data::m_currInstanceInfo.m_pvePlayerList)
        if (player.playerId != XwPlayer::Instance->GetId())
            XwPopupWindow::ShowPopupWindow(Text("OFFLINE_PLAYED_ON", player.name));
    if (const auto sent = std::exchange(m_sent, {})) OnActions(*sent);
}
void Mgr::OnMate(const TeamOfflineSC& mate) {
    if (mate.offline && mate.id != XwPlayer::Instance->GetId()) GoOnAlone();
}
void Mgr::Poll() {
    constexpr int POLLS_BEFORE_MESSAGE = 32;
    if (m_sent && ++m_polls == POLLS_BEFORE_MESSAGE) XwPopupWindow::ShowPopupWindow(Text("MATE_IS_SILENT"));
    if (m_sent && !HttpMgr::CountRequests()) HttpMgr::HttpCmdRequest(HttpMgr::MakeHeartBeat());
}

void Mgr::DecideForOthers(PVPRoundActionsSC& decisions) {
    const bool isEndOfTurn = decisions.actions[0].type == Action::TURN_END;
    for (const Side& side : Data::now.m_playerEntityList) {
        if (std::ranges::count(decisions.actions, side->m_battleIndex, &PVPAction::actionBattleIndex)) continue;
        PVPAction action{.type = isEndOfTurn ? Action::TURN_END : Action::DO_NOTHING,
                         .actionBattleIndex = side->m_battleIndex};
        const Creature who = GetPresent(side);
        if (isEndOfTurn) {
            const WavePoolPtr next = Data::FindUsableWavePool(side->m_wavePoolList);
            if (!who && next) action.cardId = next->m_characterList[0]->m_cardInfo->id;
        } else if (who && !who->m_isSkipThisTurn) {
            const int enemy = ChooseOpponent(*who);
            who->SelectSkillByAuto(GetPresent(Data::GetPlayerEntityByBattleIndex(enemy)));
            action.type = Action::USE_SKILL;
            action.skillId = who->m_currUseSkillInfo->m_id;
            action.targetBattleIndexes = ChooseTargets(*who, enemy);
        }
        decisions.actions.push_back(action);
    }
}

// ---- The end

void Mgr::AskForResult(bool lost) {
    HttpMgr::HttpCmdWaitingRequest(DoubleZoneChallengeFinishCS{.id = Data::m_currInstanceInfo.m_id, .win = !lost});
}
void Mgr::OnResult(const DoubleZoneChallengeFinishSC& result) {
    m_isWon = result.win;
    Data::m_battleRewardList = result.reward;
    XwSoundMgr::PlayBgMsc(result.win ? BgMusicType::E_NPC_VICTORY : BgMusicType::E_Battle_Defeat, false);
    const auto& panel = XwBattleUICtrl::SharedInstance()->m_battleResultPanel;
    SetActive(panel, true);
    panel->ShowCommonResultPanel(result.win);
    if (result.win && result.reward.empty()) XwPopupWindow::ShowPopupWindow(Text("DUP_WON_AGAIN"));
}
