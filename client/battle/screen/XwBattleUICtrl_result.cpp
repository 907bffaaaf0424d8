// The server's replies to the report of a battle's end.
#include "Engine.h"
#include "FightKind.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwBattlePlayerEntity.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwInstanceDataMgr.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "game_session.h"

XW_COMPONENT(XwBattleResultPanel)

using Ctrl = XwBattleUICtrl;

static bool Won() { return XwBattleDataMgr::now.m_battleIsWin; }

void Ctrl::BackToCity() { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); }

void Ctrl::ListenToResults() {
    OnResult(&Ctrl::OnPassLevel);
    // Listens only to the reply that belongs to this kind of battle. Other replies, or a repeated one, mustn't end it.
    if (const auto listen = XwBattleDataMgr::GetKind().listen) listen(*this);
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_LOST_PANEL, this, &Ctrl::ShowLostPanel);
}

XwBattleResultPanel& Ctrl::OpenResult() {
    CloseLeaveQuestion();
    SetActive(m_battleResultPanel, true);
    return *m_battleResultPanel;
}

// The battle is over nevertheless, so the player sees the reason and leaves.
void Ctrl::ResultRefused(const ErrSC& error) {
    const Callback<> leave(this, &Ctrl::BackToCity);
    XwQueryWindow::ShowQueryWindow(Text("TIP"), error.msg, Text("CONFIRM"), "", leave, leave, true);
}

// Shows a defeat at once. The reply then updates the panel.
void Ctrl::ShowLostPanel() {
    if (XwBattleDataMgr::GetKind().showsLossAtOnce) OpenResult().ShowCommonResultPanel(false);
}

// ---- In the world

void Ctrl::OnPassLevel(const PassLevelSC& reply) {
    if (XwBattleDataMgr::now.m_isEscapeBattle) return BackToCity();
    const FightKind& kind = XwBattleDataMgr::GetKind();
    const auto& battle = XwBattleDataMgr::m_currInstanceInfo;
    if (kind.isPaidAtEnd || battle.m_isMythAnimalBattle) XwBattleDataMgr::m_battleRewardList = reply.reward;
    OpenResult().m_pvePanel->ShowResult(reply, Won(), m_catchCardInfo ? &*m_catchCardInfo : nullptr);
    if (Won() && kind.isTrainer) {
        XwInstanceDataMgr::SetFinishedLevelStar(battle.m_id, reply.score);
        XwSdkMgr::SubmitEvent(XwSdkMgr::CST_EVENT_NAME_PASS_LEVEL, battle.m_npcInfo ? battle.m_npcInfo->m_name : "");
    }
    Messenger::Broadcast(XwMacro::CST_BATTLE_FINISHED_IS_RECORD);
    XwStatisticsSdk::LevelFinish(reply.score < 1 ? -1 : 1);
}

void Ctrl::ShowWonOrLost() { OpenResult().ShowCommonResultPanel(Won()); }

void Ctrl::InterruptNetworkProc() { XwBattleEntityManager::ReportLeaving(); }
