// The attempt to catch a wild creature. The server has already decided whether it succeeds.
#include "BattleRules.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"

using namespace BattleRules;

void XwCharacterEntity::ChangeToBeCatchedState(const CatchPetSC& reply, int ballId) {
    m_catchVnInfo = reply;
    m_currCatchBallId = ballId;
    m_stateMachine.ChangeState(&s_beCatched);
}

void XwCharacterEntity::BeCatchedStateEnter() {
    SetBattleState(XwEntityBattleState::E_BE_CATCHING);
    StartRoutine(&XwCharacterEntity::BeCatchedProc);
}

Routine XwCharacterEntity::BeCatchedProc() {
    m_view->ShowCatching(m_catchVnInfo.catchRs, m_currCatchBallId);
    co_await Seconds(CreatureView::CATCHING_SECONDS);
    if (m_catchVnInfo.catchRs) {
        TipAt(*this, "BATTLE_CAUGHT");
        co_await Seconds(1);
        co_await m_view->PresentCaught(m_catchVnInfo);
        XwBattleDataMgr::RemoveAttackerQueueByEntity(*this);
        RemoveFromEntityList();
        ClearAllBuffers();
        Messenger::Broadcast(XwMacro::CST_I_AM_DEAD, *this);
    } else {
        m_view->BreakFree();
        EnterIdle();
        Tip("BATTLE_ALMOST_CAUGHT");
        co_await Seconds(1);
        Messenger::Broadcast(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN);
    }
}
