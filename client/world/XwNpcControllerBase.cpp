#include "XwNpcControllerBase.h"

#include "DialogueMgr.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "NpcType.h"
#include "OnReply.h"
#include "PetCenterBuffMgr.h"
#include "PetCenterRewardWindow.h"
#include "PixelSceneMgr.h"
#include "RandomStream.h"
#include "TaskFinishWindow.h"
#include "TaskKind.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwFunctionOpen.h"
#include "XwInstanceDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwShowNameController.h"
#include "XwStoryChatDataMgr.h"
#include "XwTaskBadgeDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwTaskItem.h"
#include "XwTaskSubmitWindow.h"
#include "XwTopDialog.h"
#include "XwUIDataMgr.h"
#include "XwUIGetBadgeAnimationPanel.h"
#include "XwUnasked.h"
#include "XwUserAccountUpgradeWindow.h"
#include "XwUtils.h"
#include "areas.h"

XW_COMPONENT(XwNpcControllerBase)
XW_COMPONENT(XwNormalNpcController)

using Base = XwNpcControllerBase;

constexpr int TASK_FIGHT_ONLY = 26;  // kind of task that requires a fight but no victory; not used by the content

void Base::Init(const XwLocalNpc& npc, const NpcTasks& tasks, const PixelMapNpcInfo& place) {
    constexpr int CREATURE_SHEET = 2;
    m_localNpcInfo = &npc;
    m_taskDataList = tasks ? tasks : std::make_shared<std::vector<TaskData>>();
    m_characterType = CharacterType::E_NPC;
    m_defaultSpeed = m_moveSpeed = 4;
    if (place.m_npcInfo) {
        m_bornRow = m_currRow = place.m_npcInfo->m_row;
        m_bornCol = m_currCol = place.m_npcInfo->m_col;
        m_bornDirection = m_currDirection = PXDirection(place.m_npcInfo->m_value);
    }
    m_characterMoveTargetPos = GetObject().GetPosition();
    if (npc.m_type != NpcType::NpcType_Champion)
        CreateAvatar(npc.m_NpcResName,
                     npc.m_npcResType == CREATURE_SHEET ? ResFrameType::E_4_FPS : ResFrameType::E_3_FPS);
}

int Base::GetNpcId() const { return m_localNpcInfo ? m_localNpcInfo->m_id : 0; }

void Base::OnAwake() {
    Messenger::AddListener(XwMacro::ON_CLICK_TARGET, this, &Base::OnClickNpc);
    OnReply(VisitNPCCS::MESSAGE, &Base::OnVisitReply);
    OnReply(CompleteTaskSC::MESSAGE, &Base::OnTaskReply);
}

// ---- Name and mark above the head

void Base::ShowName(bool isPass) {
    if (!m_localNpcInfo) return;
    if (m_titleController) m_titleController->InitNpcName(m_localNpcInfo->m_name, isPass, m_localNpcInfo->m_funcType);
    else
        m_titleController = XwShowNameController::ShowNpcName(m_localNpcInfo->m_name, m_topShowPoint,
                                                              m_localNpcInfo->m_funcType, isPass);
    CheckTaskTitleShow();
}

void Base::CheckTaskTitleShow() {
    if (m_titleController)
        m_titleController->ShowInteractionOne(
            XwShowNameController::GetInteractionType(XwSceneNpcInfo::GetMapShowTaskData(*m_taskDataList)));
}

// ---- Starting a talk

void Base::OnClickNpc(Object& clicked) {
    if (&clicked != &GetObject() || CheckState(CharacterState::DIALOG)) return;
    FacePlayer();
    VisitNpc();
}

void Base::FacePlayer() {
    if (const auto& player = XwMainPlayerController::m_self) LookAtTarget(player->GetCurrDirection());
}

void Base::VisitNpc() {
    m_isVisitPending = true;
    XwSceneDataMgr::SendVisitNpcMessage(GetNpcId());
}

void Base::OnVisitReply(const RspMsgCntx& reply) {
    if (!std::exchange(m_isVisitPending, false)) return;
    if (reply.code) return GiveUp();
    Invoke(&Base::OnVisitNpc, 0.05f);
}

void Base::OnVisitNpc() {
    if (CheckState(CharacterState::DIALOG)) return;
    XwLockScreenWindow::CreateListening(30);  // until the first line is shown
    SwitchState(CharacterState::DIALOG);
    FinishCameraRecover();
}

void Base::DialogStateEnter() {
    FacePlayer();
    Messenger::AddListener(XwMacro::DIALOG_START_OR_END, this, &Base::OnHandleDialogFinish);
    Messenger::AddListener(XwMacro::CST_CLICK_TASK_DESC_ITEM, this, &Base::OnHandleDescItem);
}

void Base::DialogStateExit() {
    Messenger::RemoveListener(XwMacro::DIALOG_START_OR_END, this, &Base::OnHandleDialogFinish);
    Messenger::RemoveListener(XwMacro::CST_CLICK_TASK_DESC_ITEM, this, &Base::OnHandleDescItem);
}

void Base::OnHandleDialogFinish(bool started) {
    if (!started && !m_isEnterBattle) SwitchState(CharacterState::IDLE);
}

// ---- The talk

void Base::Say(int storyChatId, Callback<> finish, Callback<> leave) {
    XwTopDialog::Show(this, XwStoryChatDataMgr::GetDialogContent(storyChatId), finish, leave);
}

void Base::FinishCameraRecover() {
    for (const TaskData& task : std::vector(*m_taskDataList))
        if (task.type == XwTaskItem::TASK_TYPE_MAIN && task.state != XwTaskItem::TASK_STATE_COMPLETE &&
            task.state != XwTaskItem::TASK_STATE_LOCK)
            return OnHandleTaskFlowsheet(task);
    if (XwCharacterDataMgr::Instance->m_pbCharacterList.empty() &&
        GetNpcId() == XwUtils::ParseInt(Text("SELECT_PET_DLG_NPC_ID")))
        return LeadToBells();  // whatever the state of the task
    OfferTasks();
}

// Returns what the NPC says to a player whom other NPCs have sent here.
std::vector<std::string> Base::GetLinesForVisit() const {
    std::vector<std::string> lines;
    for (const TaskData& task : XwTaskController::GetTasksToVisit(GetNpcId()))
        for (const std::string& line :
             XwStoryChatDataMgr::GetDialogContent(XwTaskDataMgr::GetTaskItemInfo(task.taskId)->questDialogMiddle))
            lines.push_back(line);
    return lines;
}

// Offers side tasks that can be accepted or handed in. Without any, the NPC only talks, and OnDialogFinish follows.
void Base::OfferTasks() {
    std::vector<TaskData> tasks;
    for (const TaskData& task : *m_taskDataList)
        if (task.type >= XwTaskItem::TASK_TYPE_SIDE &&
            (task.state == XwTaskItem::TASK_STATE_NOTRECEIVE || XwTaskItem::CheckRedPoint(task)))
            tasks.push_back(task);
    std::vector<std::string> lines = GetLinesForVisit();
    if (tasks.size() == 1) return OfferTask(tasks[0], std::move(lines));
    if (lines.empty()) lines = XwStoryChatDataMgr::GetDialogContent(XwInstanceDataMgr::GetIdleChatId(*m_localNpcInfo));
    const Callback talkIsOver(this, &Base::OnDialogFinish);
    if (tasks.empty()) XwTopDialog::Show(this, lines, talkIsOver);
    else XwTopDialog::ShowTaskListDialogPanel(this, lines, tasks, talkIsOver);
}

void Base::OfferTask(const TaskData& task, std::vector<std::string> lines) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    const bool isOffered = task.state == XwTaskItem::TASK_STATE_NOTRECEIVE;
    const int chatId = !row ? 0 : isOffered ? row->questDialogBegin : row->questDialogBefore;
    for (const std::string& line :
         XwStoryChatDataMgr::GetDialogContent(chatId ? chatId : XwInstanceDataMgr::GetIdleChatId(*m_localNpcInfo)))
        lines.push_back(line);
    XwTopDialog::ShowTaskDialog(this, lines, task, Callback(this, &Base::OnDialogFinish));
}

void Base::OnHandleTaskFlowsheet(const TaskData& task) {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    if (!row) return SwitchState(CharacterState::IDLE);
    m_taskData = task;
    const auto or_ = [](int chat, int otherwise) { return chat ? chat : otherwise; };
    const int normal = m_localNpcInfo->m_normalChatId;
    if (task.state == XwTaskItem::TASK_STATE_NOTRECEIVE) return Say(or_(row->questDialogBegin, normal));
    if (XwTaskItem::CheckTaskComponent(task))
        return Say(or_(row->questDialogBefore, normal), Callback(this, &Base::FinishTaskDialog));
    const int kind = XwTaskDataMgr::GetConditionType(*row);
    if (kind == TaskKind::BEAT || kind == TASK_FIGHT_ONLY) {
        m_isEnterBattle = true;
        return Say(or_(row->questDialogMiddle, m_localNpcInfo->m_battleChatId), {this, &Base::OnHandleBattle},
                   {this, &Base::GiveUp});
    }
    if (kind == TaskKind::CHOOSE) return LeadToBells();
    XwTaskSubmitWindow::ExplainTeam(task);
    OfferTasks();  // not done yet; meanwhile the NPC offers other tasks
}

bool Base::HasTaskReady() const {
    return std::ranges::any_of(*m_taskDataList, [](const TaskData& task) {
        return task.type == XwTaskItem::TASK_TYPE_MAIN && XwTaskItem::CheckRedPoint(task);
    });
}

void Base::LeadToBells() {
    Say(m_localNpcInfo->m_normalChatId, Callback<>(this, [] { XwMainPlayerController::m_self->DoSelectPet(); }));
}

// ---- Handing in a task

void Base::FinishTaskDialog() {
    if (!m_taskData || !XwTaskItem::CheckTaskComponent(*m_taskData)) return;
    const auto row = XwTaskDataMgr::GetTaskItemInfo(m_taskData->taskId);
    if (row && XwTaskDataMgr::GetConditionType(*row) == TaskKind::OWN)
        return XwTaskSubmitWindow::Create(SpeciesId(m_taskData->targetId), m_taskData->target, m_taskData->id);
    XwTaskController::CompleteTask(*m_taskData);
}

void Base::OnTaskReply(const RspMsgCntx& reply) {
    if (!m_taskData || m_taskData->id != XwTaskController::m_lastHandIn) return;
    if (reply.code == 0) AfterTaskDialog();
}

void Base::AfterTaskDialog() {
    const auto row = XwTaskDataMgr::GetTaskItemInfo(m_taskData->taskId);
    if (!row) return;
    if (!row->questDialogAfter) {
        Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, nullptr);
        DelayShowUpLv();
        return FinishRewardDilog();
    }
    const auto lines = XwStoryChatDataMgr::GetDialogContent(row->questDialogAfter);
    if (lines.empty()) return;
    SwitchState(CharacterState::DIALOG);  // the NPC stays and faces the player
    XwTopDialog::Show(this, lines, Callback(this, &Base::FinishRewardDilog));
    TaskFinishWindow::Create(Callback(this, &Base::DelayShowUpLv), row->questDrop);
}

void Base::DelayShowUpLv() {
    if (XwPlayer::Instance->m_lv > XwTaskController::m_LastLv) XwUserAccountUpgradeWindow::Create();
    else if (XwTaskBadgeDataMgr::HaveBadgeToShow())
        XwUnasked::Open(XwUnasked::BADGE, &XwUIGetBadgeAnimationPanel::Create);
}

// ---- Battles

void Base::OnHandleBattle() {
    XwLockScreenWindow::CreateListening(5);
    AwaitBattle();
    if (!XwBattleManager::OnNpcBattle(*m_localNpcInfo, {this, &Base::GiveUp})) GiveUp();
}

void Base::AwaitBattle() { Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Base::BattleOver); }

void Base::GiveUp() {
    XwLockScreenWindow::Hide();
    Base::BattleOver();
    SwitchState(CharacterState::IDLE);
}

void Base::BattleOver() {
    Messenger::RemoveListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Base::BattleOver);
    m_isEnterBattle = false;
}

// ---- The end of a talk without tasks

void Base::OnDialogFinish() {
    if (!IsActiveAndEnabled()) return;  // the player has been taken to another map during the talk
    const XwLocalNpc& npc = *m_localNpcInfo;
    if (npc.m_type == NpcType::NpcType_PetCenter) return VisitPetCenter();
    if (npc.m_funcType && XwFunctionOpen::CheckLevel(npc.m_funcType)) XwUIDataMgr::OpenUI(npc.m_funcType);
    // Beaten opponents can be challenged again, a limited number of times per day.
    if (npc.m_type == NpcType::NpcType_Battle && XwInstanceDataMgr::IsPassLevel(npc.m_id) &&
        XwInstanceDataMgr::GetTriesLeft(npc) && XwBattleManager::CanFight(npc)) {
        XwCommon::Ask(Text("PVE_AGAIN", npc.m_name, npc.m_apCost), Callback<>(this, [this] {
                          m_isEnterBattle = true;
                          SwitchState(CharacterState::DIALOG);  // the NPC stays and faces the player
                          OnHandleBattle();
                      }));
        XwQueryWindow::NeedsTouch();
    }
}

void Base::VisitPetCenter() {
    if (!PetCenterBuffMgr::Instance->HaveTimesGetBuff()) return PetCenterRewardWindow::ShowNoTimeToGetBuff();
    if (PetCenterBuffMgr::Instance->HavePetCenterInfo()) return PetCenterRewardWindow::ShowHadBuffTips();
    if (PixelSceneMgr::Instance) {
        constexpr Vec3 COUNTER{0, 1.2f};  // in tiles; the counter is behind the NPC
        PixelSceneMgr::Instance->CreatePetCenterBall(GetObject().GetPosition() + COUNTER);
    }
    XwLockScreenWindow::CreateListening(2);
    Invoke(&Base::RequestPetCenter, 2);
}

void Base::RequestPetCenter() { HttpMgr::HttpCmdRequest(ReceiveVorlCenterRewardCS{.vorlCenterId = GetNpcId()}, true); }

// ---- NPCs who don't block the way

void XwNormalNpcController::OnStart() {
    ShowName(true);
    Messenger::AddListener(XwMacro::CST_DISPATCH_TASK, this, &XwNormalNpcController::OnHandleDisPatchTask);
    OnChatacterEnable();
}

void XwNormalNpcController::OnChatacterEnable() {
    if (m_localNpcInfo && m_localNpcInfo->m_npcCruiseMode) StartRoutine(&XwNormalNpcController::Stroll);
}

// Strolls around the NPC's place, or to and fro on one side of it. Sometimes the NPC only looks around.
Routine XwNormalNpcController::Stroll() {
    static constexpr struct {
        int up, down, left, right;
    } STROLL_RANGE[] = {{}, {1, 1, 1, 1}, {2}, {0, 2}, {0, 0, 2}, {0, 0, 0, 2}};  // tiles
    static RandomStream dice(int(Time::Real() * 1000));
    constexpr float SLOW = 1;
    const auto& reach =
        STROLL_RANGE[std::clamp(int(m_localNpcInfo->m_npcCruiseMode), 0, int(std::size(STROLL_RANGE)) - 1)];
    // Players who log in may stand on the tile where the NPC begins. It soon steps aside then.
    const auto isCovered = [this] {
        const auto& player = XwMainPlayerController::m_self;
        return player && player->GetCurrRow() == m_currRow && player->GetCurrCol() == m_currCol;
    };
    for (;;) {
        co_await Seconds(isCovered() ? 1 : dice.Range(3.f, 6.f));
        if (!CheckState(CharacterState::IDLE) || m_isEnterBattle) continue;
        const auto& player = XwMainPlayerController::m_self;
        if (player && player->IsOnTheWayTo(GetObject())) continue;  // else both may end up on the same tile
        if (player && !isCovered() && std::abs(player->GetCurrRow() - m_currRow) < 2 &&
            std::abs(player->GetCurrCol() - m_currCol) < 2)
            continue;  // stay with a player who stands beside the NPC
        const auto direction = PXDirection(dice.Range(0, 4));
        const TilePos to = PixelSceneDataMgr::GetNextRowColByDirection(m_currRow, m_currCol, direction);
        const int down = to.row - m_bornRow, right = to.col - m_bornCol;
        const bool isInReach = down >= -reach.up && down <= reach.down && right >= -reach.left &&
                               right <= reach.right && !PixelSceneDataMgr::Instance->IsWaterTile(to.row, to.col);
        m_moveSpeed = SLOW;
        if (isInReach && MoveToTarget(to.row, to.col, {}, Ignore::E_NPC_SELF)) continue;
        SetCurrDirection(direction);
        PlayIdleAnimation();
    }
}

void XwNormalNpcController::OnHandleDisPatchTask(int targetId, const TaskData& task) {
    if (targetId == GetNpcId() && m_taskData && m_taskData->id == task.id) m_taskData = task;
}

void XwNormalNpcController::BattleOver() {
    XwNpcControllerBase::BattleOver();
    const auto row = m_taskData ? XwTaskDataMgr::GetTaskItemInfo(m_taskData->taskId) : nullptr;
    const int kind = row ? XwTaskDataMgr::GetConditionType(*row) : 0;
    const bool mustWin = kind == TaskKind::BEAT;
    // The NPC may still be in state DIALOG.
    if (!mustWin && kind != TASK_FIGHT_ONLY) return SwitchState(CharacterState::IDLE);
    if (mustWin && !XwBattleDataMgr::now.m_battleIsWin) return Say(m_localNpcInfo->m_battleChatAfter);
    const Callback<> handIn(this, [this, row] {
        Say(row->questDialogBefore ? row->questDialogBefore : m_localNpcInfo->m_normalChatId,
            Callback(static_cast<Base*>(this), &XwNormalNpcController::FinishTaskDialog));
    });
    // If there is a scene with the number of the task, it is played after the victory.
    if (!XwTaskDataMgr::HasDialogue(row->questId) || !DialogueMgr::F_Start(row->questId, handIn)) handIn();
}
