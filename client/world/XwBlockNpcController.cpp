#include "XwBlockNpcController.h"

#include "HttpMgr.h"
#include "KitArea.h"
#include "Log.h"
#include "Messenger.h"
#include "NpcType.h"
#include "OnReply.h"
#include "PixelSceneUtils.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwBuyGoldWindow.h"
#include "XwChampionLoadMgr.h"
#include "XwDupMgr.h"
#include "XwFunctionOpen.h"
#include "XwInstanceDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwNoticesWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwSoundMgr.h"
#include "XwTaskController.h"
#include "XwTeamDataMgr.h"
#include "XwTopDialog.h"
#include "gold_month_card_stamina_purchases.h"

XW_COMPONENT(XwBlockNpcController)

using Block = XwBlockNpcController;

static bool IsOfDungeon(const XwLocalNpc& npc) {
    return npc.m_type >= NpcType::NpcType_DupBoss && npc.m_type <= NpcType::NpcType_DupRareBoss;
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
    if (m_championTarget && m_titleController)
        m_titleController->ChangeName(m_championTarget->name +
                                      (pass ? "" : "  Lv." + std::to_string(m_championTarget->level)));
}

void Block::OnStart() {
    if (IsOfDungeon(*m_localNpcInfo)) OnReply(DoubleZoneChallengeSC::MESSAGE, &Block::OnAnswer);
    CheckPass();
    SetPass(m_isPass);
}

void Block::Init(const ChampionTarget& champion, int battleIndex, bool isPass) {
    m_championTarget = champion;
    m_battleIndex = battleIndex;
    CreateAvatar(champion.modelUrl, ResFrameType::E_3_FPS);
    SetPass(isPass);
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
    const auto fight = [&](int storyChatId) {
        m_isEnterBattle = true;
        Say(storyChatId, {this, &Block::OnHandleBattle}, {this, &Block::GiveUp});
    };
    switch (m_localNpcInfo->m_type) {
        case NpcType::NpcType_Normal:
            return Say(m_localNpcInfo->m_npcBarrierChatId, Callback<>(this, &Block::OnHandleBack));
        case NpcType::NpcType_Battle:
            if (XwPlayer::Instance->m_ap < XwInstanceDataMgr::GetPrice(*m_localNpcInfo))
                return XwTopDialog::Show(this, {Text("Dialog_ApCondition")}, Callback<>(this, &Block::OfferAP));
            return fight(m_localNpcInfo->m_battleChatId);
        case NpcType::NpcType_Champion:
            if (!XwChampionLoadMgr::IsHavePetIn()) return Refuse("CHAMPION_NOPET_ON");
            if (XwChampionLoadMgr::IsAllPetIsDeath()) return Refuse("CHAMPION_ALLPET_DEATH");
            return fight(m_localNpcInfo->m_battleChatId);
        default:
            if (!IsOfDungeon(*m_localNpcInfo)) return OnHandleBack();
            if (XwDupMgr::GetChangeFormationState()) return Refuse("DUP_CANT_BATTLE_BY_FORMAT_TIP");
            if (XwDupMgr::IsOnlyForTeammate(GetNpcId()))
                XwPopupWindow::ShowPopupWindow(Text("DUP_BOSS_WAITS_FOR_MATE"));
            return fight(m_localNpcInfo->m_battleChatBefore);
    }
}

// Says why the player can't fight now, and sends them back.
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

void Block::OnHandleBattle() {
    if (IsOfDungeon(*m_localNpcInfo)) {
        Messenger::AddListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Block::DupBattleOver);
        return XwDupMgr::RequestBattle(GetNpcId(), {this, &Block::GiveUp});
    }
    if (m_localNpcInfo->m_type == NpcType::NpcType_Champion) {
        AwaitBattle();
        return XwBattleManager::OnChampionBattle(m_battleIndex, XwChampionLoadMgr::cardList,
                                                 XwChampionLoadMgr::mChampionTarget, {this, &Block::GiveUp});
    }
    XwNpcControllerBase::OnHandleBattle();
}

void Block::GiveUp() {
    Messenger::RemoveListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Block::DupBattleOver);
    XwNpcControllerBase::GiveUp();
    OnHandleBack();
}

// The server has refused the fight, so nothing else would release the player.
void Block::OnAnswer(const RspMsgCntx& reply) {
    if (reply.code == 0 || !std::exchange(m_isEnterBattle, false)) return;
    Messenger::RemoveListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Block::DupBattleOver);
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

void Block::DupBattleOver(int npcId, bool isWin) {
    if (npcId != GetNpcId()) return;
    Messenger::RemoveListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &Block::DupBattleOver);
    m_isEnterBattle = false;
    if (isWin) SetPass(true);
    Say(isWin ? m_localNpcInfo->m_battleChatAfter : m_localNpcInfo->m_battleFailChatAfter,
        Callback<>(this, &Block::OnHandleBack));
}

// ---- Player and NPC return

void Block::OnHandleBack() {
    XwLockScreenWindow::CreateListening(30);
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->PlayCurrentSceneBgmRes(true, false);
    if (m_isPass && IsOfDungeon(*m_localNpcInfo)) return XwLockScreenWindow::Hide();  // beaten ones don't walk back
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
        XwTaskController::Open(XwTaskController::DAY_TASK_TAB);
}
