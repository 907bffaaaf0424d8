#include "XwBlockNpcController.h"

#include <map>

#include "HttpMgr.h"
#include "KitArea.h"
#include "Log.h"
#include "Messenger.h"
#include "NpcType.h"
#include "OpenUIStyle.h"
#include "PixelSceneUtils.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwBuyGoldWindow.h"
#include "XwFunctionOpen.h"
#include "XwInstanceDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwNoticesWindow.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwSoundMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTopDialog.h"
#include "XwUIDataMgr.h"
#include "action_points.h"

XW_COMPONENT(XwBlockNpcController)

using Block = XwBlockNpcController;

static std::map<int, XwBlockNpcController& (*)(Object&)>& Kinds() {
    static std::map<int, XwBlockNpcController& (*)(Object&)> kinds;
    return kinds;
}
Block::Kind::Kind(int npcType, XwBlockNpcController& (*add)(Object&)) { Kinds()[npcType] = add; }
XwBlockNpcController& Block::AddTo(Object& figure, int npcType) {
    const auto kind = Kinds().find(npcType);
    return kind == Kinds().end() ? figure.Add<XwBlockNpcController>() : kind->second(figure);
}

// ---- May the player pass?

void Block::CheckPass() {
    if (m_localNpcInfo->m_type == NpcType::NpcType_Normal)
        m_isPass = !XwSceneDataMgr::IsContentCondition(m_localNpcInfo->m_npcBarrierCondition);
    if (m_localNpcInfo->m_type == NpcType::NpcType_Battle) m_isPass = XwInstanceDataMgr::IsPassLevel(GetNpcId());
}

void Block::SetPass(bool pass) {
    m_isPass = pass;
    if (m_blockTrigger) m_blockTrigger->SetEnabled(!pass);
    ShowName(pass || m_localNpcInfo->m_type == NpcType::NpcType_Normal);
}

void Block::OnStart() {
    CheckPass();
    SetPass(m_isPass);
}

void Block::SetBeaten(bool isBeaten) {
    SetPass(isBeaten);
    if (!isBeaten) MoveToTarget(m_bornRow, m_bornCol, {}, Ignore::E_NPC_SELF);
}

bool Block::PlayerEnterBlockArea() {
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate) && !XwTeamDataMgr::IsInTeam()) {
        Messenger::Broadcast(XwMacro::CST_BACK_DIR, 0.0f);
        return true;
    }
    CheckPass();
    return m_isPass;
}

// ---- Stopping the player

void Block::EnterBlockEvent() {
    XwLockScreenWindow::CreateListening(30);
    if (m_titleController)
        m_titleController->ShowInteractionOne(XwShowNameController::InteractionType::TriggerEvent,
                                              Callback<>(this, &Block::BlockEventFinish));
    XwSoundMgr::PlayBgMsc(BgMusicType::E_FIELD_APPEAR, true);
    Invoke(&Block::BlockEventFinish, 1);
    Invoke(&Block::DelayMoveToTarget, 1);
}

void Block::DelayMoveToTarget() {
    constexpr float BESIDE = 1.1f;
    const auto& player = XwMainPlayerController::m_self;
    if (!player) return;
    if (CheckTargetDistance(&player->GetObject()) <= BESIDE) return OnVisitNpc();
    const TilePos own{m_currRow, m_currCol}, his{player->GetCurrRow(), player->GetCurrCol()};
    if (PixelSceneUtils::GetFaceToFaceDirection(own, his) == PXDirection::E_NULL)
        Log::Warning("Npc拦路触发器有问题 请检查: npcId=" + GetObject().GetName());
    // The NPC can still walk to any free tile beside the player.
    MoveToTarget(player->GetObject().GetPosition(), Range::E_1_TILE, Callback<>(this, &Block::BlockMainPlayer),
                 Ignore::E_NPC_SELF);
}

void Block::BlockMainPlayer() {
    XwNoticesWindow::CloseNitoceWindow();
    m_followTarget = {};
    VisitNpc();
}

void Block::OnVisitNpc() {
    if (CheckState(CharacterState::DIALOG)) return;
    SwitchState(CharacterState::DIALOG);
    if (const auto& player = XwMainPlayerController::m_self) {
        player->LookAtTarget(&GetObject());
        LookAtTarget(&player->GetObject());
    }
    FinishCameraRecover();
}

// ---- The talk, and what follows it

void Block::FinishCameraRecover() {
    if (m_isPass) return XwNpcControllerBase::FinishCameraRecover();
    switch (m_localNpcInfo->m_type) {
        case NpcType::NpcType_Normal:
            return Say(m_localNpcInfo->m_npcBarrierChatId, Callback<>(this, &Block::OnHandleBack));
        case NpcType::NpcType_Battle:
            if (XwPlayer::Instance->m_ap < XwInstanceDataMgr::GetPrice(*m_localNpcInfo))
                return XwTopDialog::Show(this, {Text("Dialog_ApCondition")}, Callback<>(this, &Block::OfferAP));
            return Challenge(m_localNpcInfo->m_battleChatId);
        default: OnHandleBack();
    }
}

void Block::Challenge(int storyChatId) {
    m_isEnterBattle = true;
    Say(storyChatId, {this, &Block::OnHandleBattle}, {this, &Block::GiveUp});
}
void Block::Refuse(const std::string& textKey) {
    XwTopDialog::Show(this, {Text(textKey)}, Callback<>(this, &Block::OnHandleBack));
}

void Block::OfferAP() {
    OnHandleBack();
    StartRoutine(&Block::BuyAP);
}

Routine Block::BuyAP() {
    co_await RealSeconds(1);
    XwBuyGoldWindow::ShowQueryWindow(Callback<>(this, &Block::BuyApReq));
}

void Block::BuyApReq() { HttpMgr::HttpCmdRequest(BugPowerCS{}, true); }

void Block::GiveUp() {
    XwNpcControllerBase::GiveUp();
    OnHandleBack();
}

void Block::BattleOver() {
    const bool fought = m_isEnterBattle;
    XwNpcControllerBase::BattleOver();
    if (!fought) return;
    if (XwBattleDataMgr::now.m_battleIsWin) SetPass(true);
    if (HasTaskReady()) return XwNpcControllerBase::FinishCameraRecover();  // the NPC gives the reward at once
    Say(m_localNpcInfo->m_normalChatId, Callback<>(this, &Block::OnHandleBack));
}

void Block::FinishRewardDilog() {
    XwNpcControllerBase::FinishRewardDilog();
    if (m_currRow != m_bornRow || m_currCol != m_bornCol) OnHandleBack();
}

// ---- Player and NPC return

void Block::OnHandleBack() {
    XwLockScreenWindow::CreateListening(30);
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->PlayCurrentSceneBgmRes(true, false);
    if (m_isPass) XwLockScreenWindow::Hide();
    else {
        Messenger::Broadcast(XwMacro::CST_BACK_DIR, 0.0f);
        if (m_localNpcInfo->m_type == NpcType::NpcType_Normal) Invoke(&Block::DelayToShowDayQuest, 1);
    }
    if (MoveToTarget(m_bornRow, m_bornCol, Callback<>(this, &Block::MoveBackFinish), Ignore::E_NPC_SELF))
        XwLockScreenWindow::CreateListening(15);
    else SwitchState(CharacterState::IDLE);
}

void Block::MoveBackFinish() {
    XwLockScreenWindow::Hide();
    ResetCurrDirection();
}

void Block::DelayToShowDayQuest() {
    if (XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_DAYTASK))
        XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TASK_EVERYDAY);
}
