#include "XwTeamPveMgr.h"

#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwMatchSide.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamsData.h"
#include "game_session.h"
#include "team_dungeon.h"

XW_COMPONENT(XwTeamPveMgr)

using Mgr = XwTeamPveMgr;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;

void Mgr::Created() {
    XwTeamPvpEntityMgr::Created();
    OnReply(ProtocolId::E_DUP_BATTLE_FINISH_251034, &Mgr::OnResult, &Mgr::OnRefused);
}
// The way on opens with the end of the scene, however it has come.
void Mgr::Destroyed() {
    XwTeamPvpEntityMgr::Destroyed();
    Messenger::Broadcast(XwMacro::E_TEAM_PVE_BATTLE_FINISH, Data::m_currInstanceInfo.m_id, m_isWon);
}

// ---- Who fights

// Each difficulty has a team for the player and one for his partner.
static int GetWildTeam(const XwLocalNpc& boss, int difficulty, int player) {
    const int teams[] = {boss.m_petListId,  boss.m_petListId2, boss.m_petListId3, boss.m_petListId4,
                         boss.m_petListId5, boss.m_petListId6, boss.m_petListId7, boss.m_petListId8,
                         boss.m_petListId9, boss.m_petListId10};
    return teams[2 * (std::clamp(difficulty, 1, 5) - 1) + player];
}

// As many wild teams come as players.
std::vector<Mgr::Seat> Mgr::GetSeats() const {
    enum { PLAYERS = 1, WILD };
    const XwInstanceItem::Info& info = Data::m_currInstanceInfo;
    const auto own = info.m_playerCardList.empty() ? XwTeamsData::GetPveTeamCardList() : info.m_playerCardList;
    std::vector<Seat> seats{{XwMatchSide::GetOwn(own), 1, PLAYERS}};
    for (const PVPPlayer& player : info.m_pvePlayerList)
        if (player.playerId != seats[0].player.playerId && seats.size() < 2) seats.push_back({player, 2, PLAYERS});
    for (size_t i = 0, players = seats.size(); i < players && info.m_npcInfo; ++i) {
        const auto* team = XwSceneDataMgr::GetNpcPetList(GetWildTeam(*info.m_npcInfo, info.m_Difficulty, int(i)));
        if (!team) continue;
        XwInstanceItem::Info wild;
        for (const int enemy : *team) wild.AddEnemy(enemy, {.gender = 1 + int(wild.m_enemyList.size()) % 2});
        Seat seat{{.name = info.m_npcInfo->m_name}, 3 + int(i), WILD, wild.m_localEnemyInfoList};
        for (const CardPtr& card : wild.m_enemyList) {
            card->id = -1 - int(seat.player.defCards.size());
            seat.player.defCards.push_back(*card);
        }
        seats.push_back(seat);
    }
    for (size_t i = 0; i < seats.size(); ++i) seats[i].player.battleIndex = int(i) + 1;
    return seats;
}

// ---- What they do

void Mgr::Send(const PVPActionCS& decision) {
    OnActions({.actions = {{.type = decision.type,
                            .actionBattleIndex = GetOwn()->m_battleIndex,
                            .skillId = decision.skillId,
                            .targetBattleIndexes = decision.targetBattleIndexes,
                            .cardId = decision.cardId}}});
}

void Mgr::DecideForOthers(PVPRoundActionsSC& decisions) {
    const bool isEndOfTurn = decisions.actions[0].type == Action::TURN_END;
    for (const Side& side : Data::m_playerEntityList) {
        if (side == GetOwn()) continue;
        PVPAction action{.type = isEndOfTurn ? Action::TURN_END : Action::DO_NOTHING,
                         .actionBattleIndex = side->m_battleIndex};
        const Creature who = GetPresent(side);
        if (isEndOfTurn) {
            const WavePoolPtr next = Data::FindUsableWavePool(side->m_wavePoolList);
            if (!who && next) action.cardId = next->m_characterList[0]->m_cardInfo->id;
        } else if (who && !who->m_isSkipThisTurn) {
            const int enemy = GetSomeEnemy(*side);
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
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_DUP_BATTLE_FINISH_251034,
                                   DoubleZoneChallengeFinishCS{.id = Data::m_currInstanceInfo.m_id, .win = !lost});
}
void Mgr::OnResult(const DoubleZoneChallengeFinishSC& result) {
    m_isWon = result.win;
    Data::m_battleRewardList = result.reward;
    const auto& panel = XwBattleUICtrl::SharedInstance()->m_battleResultPanel;
    SetActive(panel, true);
    panel->ShowCommonResultPanel(result.win);
}
void Mgr::OnRefused(const ErrSC& error) {
    XwPopupWindow::ShowPopupWindow(error.msg);
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
}
