#include "TaskFinishWindow.h"

#include "Touch.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwSoundMgr.h"
#include "XwTaskController.h"

XW_COMPONENT(TaskFinishWindow)

void TaskFinishWindow::Create(Callback<> closed, int dropId) {
    const Ref<Object> object = Make("Windows/TaskFinishWindow_UI_Root");
    if (!object) return;
    const auto window = object->Get<TaskFinishWindow>();
    window->callback = std::move(closed);
    XwCommon::CreateRewardItem(dropId, window->RewardGrid, 1, true);
    Touch::OnMenuOpened();  // the player may still be tapping through the dialogue
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VNP_FUlFil_TASK);
}

void TaskFinishWindow::Created() {
    XwTaskController::m_isActive = true;
    XwAppManager::SetCameraViewportRect(GetObject(), true);
}
void TaskFinishWindow::Destroyed() { XwTaskController::m_isActive = false; }

void TaskFinishWindow::CloseWindow() {
    std::exchange(callback, {})();
    Destroy(GetObject());
}
