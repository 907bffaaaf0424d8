#include "XwDupNpcController.h"

#include "Messenger.h"
#include "NpcType.h"
#include "OnReply.h"
#include "Texts.h"
#include "XwDupMgr.h"
#include "XwLockScreenWindow.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwSceneMgr.h"
#include "valley_for_two.h"

XW_COMPONENT(XwDupNpcController)
BLOCK_NPC(NpcType_DupBoss, XwDupNpcController)
BLOCK_NPC(NpcType_DupMonster, XwDupNpcController)
BLOCK_NPC(NpcType_DupRareBoss, XwDupNpcController)

using Dup = XwDupNpcController;

void Dup::OnStart() {
    OnReply(DoubleZoneChallengeSC::MESSAGE, &Dup::OnAnswer);
    XwBlockNpcController::OnStart();
}
void Dup::FinishCameraRecover() {
    if (m_isPass) return XwBlockNpcController::FinishCameraRecover();
    if (XwDupMgr::GetChangeFormationState()) return Refuse("DUP_CANT_BATTLE_BY_FORMAT_TIP");
    if (XwDupMgr::IsOnlyForTeammate(GetNpcId())) XwPopupWindow::ShowPopupWindow(Text("DUP_BOSS_WAITS_FOR_MATE"));
    Challenge(m_localNpcInfo->m_battleChatBefore);
}
void Dup::OnHandleBattle() {
    Messenger::AddListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Dup::DupBattleOver);
    XwDupMgr::RequestBattle(GetNpcId(), {this, &Dup::GiveUp});
}
void Dup::StopWaiting() { Messenger::RemoveListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Dup::DupBattleOver); }
void Dup::GiveUp() {
    StopWaiting();
    XwBlockNpcController::GiveUp();
}
// The server has refused the fight, so nothing else would release the player.
void Dup::OnAnswer(const RspMsgCntx& reply) {
    if (reply.code == 0 || !std::exchange(m_isEnterBattle, false)) return;
    StopWaiting();
    OnHandleBack();
}
void Dup::DupBattleOver(int npcId, bool isWin) {
    if (npcId != GetNpcId()) return;
    StopWaiting();
    m_isEnterBattle = false;
    if (isWin) SetPass(true);
    Say(isWin ? m_localNpcInfo->m_battleChatAfter : m_localNpcInfo->m_battleFailChatAfter,
        Callback<>(this, &Dup::OnHandleBack));
}
void Dup::OnHandleBack() {
    if (!m_isPass) return XwBlockNpcController::OnHandleBack();
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->PlayCurrentSceneBgmRes(true, false);
    XwLockScreenWindow::Hide();  // beaten ones don't walk back
}
