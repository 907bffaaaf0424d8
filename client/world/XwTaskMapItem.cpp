#include "XwTaskMapItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwShowNameController.h"
#include "XwTaskDataMgr.h"

XW_COMPONENT(XwTaskMapItem)

Ref<XwTaskMapItem> XwTaskMapItem::Create(const TaskData& task, const Ref<Object>& parent, Vec3 place, bool touchable) {
    const Ref<Object> object = Make("Prefabs/Map/TaskMapItem", parent);
    const Ref<XwTaskMapItem> item = object ? object->Get<XwTaskMapItem>() : Ref<XwTaskMapItem>();
    if (!item) return {};
    object->SetLocalPosition(place);
    item->m_taskData = task;
    item->m_icon->SetSpriteName(
        XwShowNameController::GetInteractionSpriteName(XwShowNameController::GetInteractionType(&task)));
    const auto row = XwTaskDataMgr::GetTaskItemInfo(task.taskId);
    item->m_taskName->SetText(touchable && row ? row->questName : "");
    KitBox::On(object).SetEnabled(touchable);
    return item;
}

void XwTaskMapItem::OnClick() {
    const auto& player = XwMainPlayerController::m_self;
    if (player && player->TaskPathFinding(m_taskData)) XwMapWindow::CloseWindow();
}
