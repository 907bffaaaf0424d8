#include "XwCheckPointTips.h"

#include "KitLabel.h"
#include "XwSceneDataMgr.h"
#include "XwTaskFinishTips.h"

XW_COMPONENT(XwCheckPointTips)

void XwCheckPointTips::ShowTips(int checkPointId) {
    StopRoutine(&XwCheckPointTips::Show);
    StartRoutine(&XwCheckPointTips::Show, checkPointId);
}

Routine XwCheckPointTips::Show(int checkPointId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(checkPointId);
    if (!area) co_return;
    Wait();
    while (XwTaskFinishTips::SharedInstance && XwTaskFinishTips::SharedInstance->IsDisPlay()) co_await NextFrame();
    if (IsDisPlay()) {
        Slide(false);
        co_await Seconds(0.3f);
    }
    m_name->SetText(area->m_areaName);
    Slide(true);
    co_await Seconds(2);
    Slide(false);
    Done();
}
