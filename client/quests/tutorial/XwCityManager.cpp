#include "XwCityManager.h"

#include "CameraMgr.h"
#include "Messenger.h"
#include "XwAppManager.h"
#include "XwLockScreenWindow.h"
#include "XwTutorialMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"
#include "XwWeakTutorialMgr.h"

XW_COMPONENT(XwCityManager)

static bool IsNoWindowOpen() { return XwUIWindowMgr::SharedInstance() && XwUIWindowMgr::SharedInstance()->IsEmpty(); }

void XwCityManager::Created() {
    Messenger::AddListener(XwMacro::CST_FINISHED_TUTORIAL, this, &XwCityManager::FinishedTutorialMsgProc);
    Messenger::AddListener(XwMacro::CST_FINISHED_WEAK_TUTORIAL, this, &XwCityManager::FinishedWeakTutorialProc);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwCityManager::CheckWeakTutorial);
}

void XwCityManager::Started() {
    constexpr float LOCK_TIME = 0.5f;  // seconds
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, true);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_HIDE_TOP_WINDOW, false);
    if (const auto eye = CameraMgr::SharedInstance()) eye->ActiveSceneCamera(true);  // the login disables it
    XwLockScreenWindow::Create(LOCK_TIME);
    XwAppManager::m_staIsFirstBattle = false;
}

void XwCityManager::Enabled() {
    Invoke(&XwCityManager::CheckTutorial, 0.1f);
    Invoke(&XwCityManager::CheckCityWeakTutorial, 0.2f);
}

// Waits until nothing else needs the player's attention. The reward of a task, for example, may make the tutorial
// unnecessary.
void XwCityManager::CheckTutorial() {
    constexpr float RETRY_INTERVAL = 0.1f;
    CancelInvoke(&XwCityManager::CheckTutorial);
    if (!XwUnasked::IsIdle() || !XwUnasked::IsPlayerFree())
        return Invoke(&XwCityManager::CheckTutorial, RETRY_INTERVAL);
    XwTutorialMgr::CheckAndDoCityTutorial();
}
void XwCityManager::CheckCityWeakTutorial() { XwWeakTutorialMgr::CheckAndDoCityTutorial(); }

void XwCityManager::FinishedTutorialMsgProc(const XwTutorialInfo*) {
    if (IsNoWindowOpen()) CheckTutorial();
}
void XwCityManager::FinishedWeakTutorialProc(bool needCheckAgain) {
    if (needCheckAgain && IsNoWindowOpen()) XwWeakTutorialMgr::CheckAndDoCityTutorial();
}
