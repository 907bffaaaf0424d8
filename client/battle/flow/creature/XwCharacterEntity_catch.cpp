// Shows the attempt to catch a wild creature. The server has already decided whether it succeeds.
#include "BattleRules.h"
#include "KitClips.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwGetCharacterWindow.h"
#include "XwLockScreenWindow.h"
#include "XwMainCameraController.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"

using namespace BattleRules;
using Camera = XwMainCameraController::AnimationType;

static void PlaySound(const char* name) { XwSoundMgr::PlaySeByBigPackage(name, "base"); }

void XwCharacterEntity::ChangeToBeCatchedState(const CatchPetSC& reply, int ballId) {
    m_catchVnInfo = reply;
    m_currCatchBallId = ballId;
    m_stateMachine.ChangeState(&s_beCatched);
}

void XwCharacterEntity::BeCatchedStateEnter() {
    SetBattleState(XwEntityBattleState::E_BE_CATCHING);
    m_isCatchedProcFinished = false;
    StartRoutine(&XwCharacterEntity::BeCatchedProc);
}

void XwCharacterEntity::AskCamera(int animation) {
    Messenger::Broadcast(XwMacro::BATTLE_DO_CAMERA_ANIM, animation, m_currCatchBallId);
}

Routine XwCharacterEntity::BeCatchedProc() {
    const bool comes = m_catchVnInfo.catchRs;
    AskCamera(comes ? Camera::E_CATCH_VN_SUCC_START : Camera::E_CATCH_VN_FAIL_START);
    co_await Seconds(0.1f);
    PlaySound("vn_se_vorlball_catch_throw");
    co_await Seconds(0.5f);
    Play(m_avatar, "caught");
    co_await Seconds(0.3f);
    Hide(true);
    if (comes) Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *this, false);
    for (int shake = 0; shake < 3; ++shake) {
        PlaySound("vn_se_vorlball_shake");
        co_await Seconds(0.7f);
    }
    PlaySound(comes ? "vn_se_vorlball_catch_succ" : "vn_se_vorlball_catch_fail");
    co_await Seconds(0.5f);
    if (comes) co_await FinishCatch();
    else co_await BreakFree();
    XwLockScreenWindow::Hide();
}

Routine XwCharacterEntity::FinishCatch() {
    TipAt(*this, "BATTLE_CAUGHT");
    XwLockScreenWindow::Hide();
    co_await Seconds(1);
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) {  // the result panel presents the creature
        if (m_catchVnInfo.cardInfo)
            Messenger::Broadcast(XwMacro::E_GET_CHARACTER_SUCC_IN_SHOW_WINDOW, *m_catchVnInfo.cardInfo, true);
    } else if (m_catchVnInfo.cardInfo) {
        const Callback<> closed(this, &XwCharacterEntity::OnCatchedWindowClosed);
        XwGetCharacterWindow::Create(*m_catchVnInfo.cardInfo, m_characterName, closed, closed, m_catchVnInfo.isToMail);
        co_await Until([this] { return m_isCatchedProcFinished; });
    }
    XwBattleDataMgr::RemoveAttackerQueueByEntity(*this);
    RemoveFromEntityList();
    ClearAllBuffers();
    Messenger::Broadcast(XwMacro::CST_I_AM_DEAD, *this);
    Destroy(m_avatar, 4);
    AskCamera(Camera::E_CATCH_VN_SUCC_END);
}

Routine XwCharacterEntity::BreakFree() {
    Hide(false);
    EnterIdle();
    Tip("BATTLE_ALMOST_CAUGHT");
    PlayClip("freed");
    co_await Seconds(1);
    Messenger::Broadcast(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN);
    AskCamera(Camera::E_CATCH_VN_FAIL_END);
}
