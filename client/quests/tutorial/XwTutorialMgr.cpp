#include "XwTutorialMgr.h"

#include "WindowKit.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwEntryWindow.h"
#include "XwFunctionOpen.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwTopDialog.h"
#include "XwTutorialDataMgr.h"
#include "XwUtils.h"
#include "tutorials.h"

XW_COMPONENT(XwTutorialMgr)

using Self = XwTutorialMgr;

static bool MayRun() { return !XwAppManager::IsApCheck() && !XwTutorialDataMgr::Instance->IsSkipTutorial; }

void Self::CheckAndDoCityTutorial() {
    if (MayRun() && !XwFunctionOpen::m_isShowFunctionOpenPanel) StartGuide(XwTutorialDataMgr::GetCityCanDoInfo(true));
}
void Self::CheckAndDoBattleStartTutorial(int levelId) {
    if (MayRun()) StartGuide(XwTutorialDataMgr::GetBattleStartCanDoInfo(levelId, true));
}
void Self::CheckAndDoBattleEndTutorial() {
    if (MayRun()) StartGuide(XwTutorialDataMgr::GetBattleEndCanDoInfo());
    if (m_self) m_self->OnBattleRecorded();  // if it was created just now, it has missed the event
}

void Self::StartGuide(RowPtr<XwTutorialInfo> info) {
    if (!info || !XwUnasked::m_isTutorialIdle) return;
    if (!m_self)
        if (const auto object = Make("Windows/Tutorial_UI_Root")) m_self = object->Get<XwTutorialMgr>();
    if (!m_self) return;
    XwUnasked::m_isTutorialIdle = false;
    m_self->Run(*info);
}
void Self::Release() { Destroy(m_self); }

void Self::Created() {
    XwTutorialOverlay::Created();
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Self::OnBattleClosed);
}

// If a battle ends before its tutorial, the tutorial starts again in the next suitable battle. The next one may be
// against a person, whose creatures can't be caught.
void Self::OnBattleClosed() {
    if (!m_unfinished || m_unfinished->m_eventType != XwTutorialDataMgr::E_BATTLE_START) return;
    ClearCurrTutorial();
    XwUnasked::m_isTutorialIdle = true;
}

void Self::OnExit() {
    XwTutorialDataMgr::Instance->IsSkipTutorial = true;
    HttpMgr::HttpCmdWaitingRequest(GuideCompleteCS{.guideId = -1});
    Release();
}

void Self::StepDone(const XwTutorialStep& step) {
    enum { TO_THE_VALLEY = 4, TO_FIGHTS_IN_PAIRS, TO_THE_PEAK };  // the card that the entry window shows first
    if (step.m_actionScene == TO_THE_VALLEY) XwEntryWindow::F_PanelMoveTo(enEnterWinStyle::TEAM_PVE);
    if (step.m_actionScene == TO_FIGHTS_IN_PAIRS) XwEntryWindow::F_PanelMoveTo(enEnterWinStyle::TEAM_PVP);
    if (step.m_actionScene == TO_THE_PEAK) XwEntryWindow::F_PanelMoveTo(enEnterWinStyle::DGZB);
    HttpMgr::HttpCmdRequest(GuideStepLogCS{.actionId = step.m_id});
    const bool isCatching = step.m_id == XwUtils::ParseInt(Text("CAPTURE_PET_GUIDE"));
    if (isCatching && XwMainPlayerController::m_self) XwMainPlayerController::m_self->AbsoluteTriggerPet();
    if (step.m_isPathFinding) StartRoutine(&Self::LockWhileWalking);
}

// Locks the screen while the player is being led somewhere, until they arrive or a dialogue starts.
Routine Self::LockWhileWalking() {
    using State = XwCharacterControllerBase::CharacterState;
    // seconds; after a change of maps, the walk continues with a delay.
    constexpr float MAX_STANDSTILL = 3, LOCK = 0.5f;
    for (float still = 0; still < MAX_STANDSTILL && XwTopDialog::IsInIdle(); still += Time::Delta()) {
        const auto& player = XwMainPlayerController::m_self;
        if (player && player->CheckState(State::ASTAR_PATH_FINDING)) {
            still = 0;
            XwLockScreenWindow::Create(LOCK);
        }
        co_await NextFrame();
    }
}

void Self::Ended(const XwTutorialInfo& info) {
    constexpr int LAST_BEGINNER_TUTORIAL = 800100014;
    if (info.m_id == LAST_BEGINNER_TUTORIAL) XwAndroidSdkMgr::SubmitEvent("EventCompleteTutorial", "");
    XwUnasked::m_isTutorialIdle = true;
    Messenger::Broadcast(XwMacro::CST_FINISHED_TUTORIAL, &info);
}
