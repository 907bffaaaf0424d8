// Ways out of a battle: escaping, catching the opponent, giving up.
#include "BattleRules.h"
#include "BattleView.h"
#include "Engine.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "NetView.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using Action = XwBattleActionType;

static constexpr float ESCAPE_TIME = 1.5f;

static void Say(const char* key) { NetView::current.popup(Text(key)); }

void Mgr::StopFighting() {
    StopRoutine(&Mgr::Fight);
    StopRoutine(&Mgr::FightOnline);
    Data::now.m_staBattleStarted = false;
    Data::now.m_characterPriorityQ.clear();
    if (std::exchange(m_changeVNQueryFlag, false)) BattleView::current.closeQuestion();
}

// ---- Running away

void Mgr::PreDoEscape() {
    if (XwPlatformDataMgr::UseSingleGame()) return DoBattleFailed();
    const FightKind& kind = Data::GetKind();
    if (kind.isOnlineDuel) {
        if (!Data::now.m_staBattleStarted) return Say("BATTLE_NOT_BEGUN");
        TcpLcMgr::CloseNetwork();
        return Data::m_currInstanceInfo.m_isPrivatePvp ? CloseScene() : Say("BATTLE_LEFT_AND_LOST");
    }
    if (kind.escape == FightKind::LEAVES) return CloseScene();
    if (Data::GetIsAutoPlay()) return Say("AUTO_BATTLE_CANT_USE");
    if (!m_isInSelectingSkill) return Say("BATTLE_AFTER_THIS_BLOW");
    if (kind.escape == FightKind::GIVES_UP) {
        Data::now.m_hasGivenUp = true;
        return DoBattleFailed();
    }
    if (Data::now.m_isEscapeBattle) return;
    BattleView::current.lockInput(ESCAPE_TIME);
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    if (CanEscape()) {
        BattleRules::Tip("BATTLE_ESCAPED");
        StopFighting();
        Data::now.m_isEscapeBattle = true;
        Invoke(&Mgr::DoEscapeSucc, ESCAPE_TIME);
    } else {
        BattleRules::Tip("BATTLE_NOT_ESCAPED", m_staCurrHeroEntity);
        Invoke(&Mgr::DoEscapeFailed, ESCAPE_TIME);
    }
}

bool Mgr::CanEscape() const {
    const Creature& who = m_staCurrHeroEntity;
    if (!who || who->GetEquipmentType() == XwItem::EquipmentType::E_ESCAPE_MUST_SUCC) return true;
    using enum XwCharacterBuffer::BuffType;
    return !who->IsExistBuffer(Ingrain) && !who->IsExistBuffer(CantEscape);
}

void Mgr::DoEscapeSucc() {
    StopFighting();
    Data::now.m_isEscapeBattle = true;
    ReportLeaving();  // the reply closes the scene
}

void Mgr::ReportLeaving() {
    const FightKind& kind = Data::GetKind();
    if (kind.leave) return kind.leave();
    if (!kind.isPve) return;
    PassLevelCS report{.remainCardNum = -1,
                       .roundCount = Data::now.m_staTurnCount - 1,
                       .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
                       .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
    SetAllCardInfoForStorage(report);
    HttpMgr::HttpCmdWaitingRequest(report);  // must be sent now: if it arrived later, it would end the next battle
}

// A failed escape costs the turn.
void Mgr::DoEscapeFailed() {
    if (!m_staCurrHeroEntity) return;
    PlayerSkipThisTurn();
    m_staCurrHeroEntity->m_playerEntity->SetBattleCmdInfo(Action::DO_NOTHING, 0, m_staCurrHeroEntity, {});
}

// ---- Catching a creature

void Mgr::CatchPetSuccProc(const CatchPetSC& reply, int ballId) {
    if (!m_self || !m_staCurrHeroEntity || !m_staCurrEnemyEntity) return;
    m_staCurrHeroEntity->m_playerEntity->SetBattleCmdInfo(Action::USE_ITEM, -1, m_staCurrHeroEntity, {});
    m_staCurrEnemyEntity->ChangeToBeCatchedState(reply, ballId);
}

// ---- Forced ends

void Mgr::DoBattleFailed() {
    if (Data::now.m_staBattleFinished) return;
    StopFighting();
    Data::now.m_staBattleFinished = true;
    StartRoutine(&Mgr::BattleForceFailed);
}

Routine Mgr::BattleForceFailed() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED, true);
    Messenger::Broadcast(XwMacro::CST_CLEAR_CURR_WEAK_TUTORIAL);
    if (!Data::AllHeroAreIdle()) co_await Until(&Data::AllHeroAreIdle);
    Data::BrocastMsgToHeroes(XwBattleMsgID::E_BT_BATTLE_END, true);
    Messenger::Broadcast(XwMacro::CST_HIDE_BATTLE_UI, true, false);
    Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_LOST_PANEL);
    BattleEndProc(true);
}

// A move has driven the last wild creature away, which is neither a victory nor a defeat.
Routine Mgr::PreForceBattleEnd(std::string who) {
    Data::now.m_isEscapeBattle = true;
    co_await Seconds(0.5f);
    BattleRules::Tip("BATTLE_SCARED_AWAY", who);
    co_await Seconds(ESCAPE_TIME);
    DoEscapeSucc();
}

void Mgr::BattleEndProc(bool lost) {
    Data::now.m_staBattleStarted = false;
    Data::now.m_battleIsWin = !lost;
    Messenger::Broadcast(XwMacro::RTP_HIDE_COUNT_DOWN);
    if (lost) BattleView::current.playMusic(BgMusicType::E_Battle_Defeat, false);
    SendResult(!lost);
}
