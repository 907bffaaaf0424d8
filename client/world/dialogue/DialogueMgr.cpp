#include "DialogueMgr.h"

#include "ActionControl.h"
#include "CameraMgr.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "KitCamera.h"
#include "Log.h"
#include "Messenger.h"
#include "PixelCameraFollow.h"
#include "Texts.h"
#include "UICinema.h"
#include "XwFileUtils.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "XwUnasked.h"
#include "areas.h"

namespace CoreDialogue {

XW_COMPONENT(DialogueControl)

static const XwUnasked::Busy s_busy(XwUnasked::SCENE, &DialogueMgr::IsPlaying);

// When the session ends during a dialogue, enables the cameras that the dialogue has disabled: they outlive the
// session.
DialogueMgr::~DialogueMgr() {
    for (const Ref<KitCamera>& camera : m_SetCameraList)
        if (camera) camera->SetEnabled(true);
}
bool DialogueMgr::F_Start(int dialogueId, Callback<> ended) {
    if (XwPlatformDataMgr::IsFakeModel() || std::ranges::count(Instance->m_HaveUnlockId, dialogueId)) return false;
    const auto row = XwTaskDataMgr::GetDialogueInfoById(dialogueId);
    if (!row || row->m_ScriptName.empty()) {
        Log::Error("搞什么呀？都没有情景对话的脚本名称");
        return false;
    }
    const auto task = XwTaskController::GetMainTask();
    if (row->m_TaskId && (!task || task->taskId != row->m_TaskId)) return false;
    HttpMgr::HttpCmdWaitingRequest(UnlockSceneDialogCS{.sceneDialogId = dialogueId});
    auto script = XwFileUtils::ReadFileBytes(Format("/Xml/RC2/{0}.pb", row->m_ScriptName));
    if (!script) return false;
    XwFileUtils::DecryptTextData(*script);
    return F_Start(*script, std::move(ended));
}

bool DialogueMgr::F_Start(const std::string& context, Callback<> ended) {
    DialogueMode script = ParseDialogueTxt::F_GetDialogue(context);
    if (script.empty()) return false;
    Instance->m_AllDialogueControl.push_back(DialogueControl::Play(std::move(script), std::move(ended)));
    return true;
}

void DialogueMgr::F_Exit() {
    std::vector<Callback<>> ended;
    for (const Ref<DialogueControl>& running : std::exchange(Instance->m_AllDialogueControl, {}))
        if (running) {
            ended.push_back(running->m_ended);
            running->F_Exit();
        }
    ReturnToPlayer();
    for (const Callback<>& tell : ended) tell();
}

// The shared state is kept while another dialogue is running. After the last one, the camera and the interface are
// restored, in case the script hasn't done it.
void DialogueMgr::FinishDialogue(DialogueControl& ended) {
    std::erase_if(m_AllDialogueControl, [&](const Ref<DialogueControl>& one) { return !one || one == &ended; });
    if (m_AllDialogueControl.empty()) {
        v_RecordPos.clear();
        v_AllCloneEntity.clear();
        PixelCameraFollow::F_SetState(false);
        UICinema::F_Close();
        ShowInterface(true);
    }
    ReturnToPlayer();
    ended.m_ended();
}

// Points the camera at the player again, and leads new players on to their main task.
void DialogueMgr::ReturnToPlayer() {
    if (const auto& player = XwMainPlayerController::m_self; player && !IsPlaying())
        CameraMgr::SharedInstance()->LookAt(
            CameraMgr::SharedInstance()->GetPlaceOnMap(player->GetObject().GetPosition()));
    constexpr int LAST_GUIDED_LEVEL = 10;
    if (XwPlayer::Instance->m_lv <= LAST_GUIDED_LEVEL) Messenger::Broadcast(XwMacro::CST_DO_MAIN_TASK_GO);
}

// ---- A running dialogue

Ref<DialogueControl> DialogueControl::Play(DialogueMode script, Callback<> ended) {
    if (JoystickCross::m_self) JoystickCross::m_self->StopHolding();
    if (const auto& player = XwMainPlayerController::m_self) {  // otherwise the player walks on, maybe into a fight
        player->ExitNavMesh();
        player->StopMove(XwMainPlayerController::CharacterState::IDLE);
    }
    XwLockScreenWindow::Hide();
    auto& runner = Object::Create("Dialogue").Add<DialogueControl>();
    runner.m_Mode = std::move(script);
    runner.m_ended = std::move(ended);
    runner.StartRoutine(&DialogueControl::Run);
    return &runner;
}

Routine DialogueControl::Run() {
    for (const IActionMode& command : m_Mode) {
        m_HaveExecute.push_back(ActionControl::Begin(command));
        do co_await NextFrame();
        while (!m_HaveExecute.back()->IsFinished());
    }
    Destroy(GetObject());
    DialogueMgr::Instance->FinishDialogue(*this);
}

void DialogueControl::F_Exit() {
    for (; !m_HaveExecute.empty(); m_HaveExecute.pop_back()) m_HaveExecute.back()->F_Cancel();
    Destroy(GetObject());
}

}  // namespace CoreDialogue
