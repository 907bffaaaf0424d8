#include "XwCityMainTaskItem.h"

#include "KitLabel.h"

XW_COMPONENT(XwCityMainTaskItem)

bool XwCityMainTaskItem::ResetView() {
    if (!XwTaskItem::ResetView()) return false;
    if (m_data.state == TASK_STATE_LOCK || m_data.state == TASK_STATE_RUN)
        XwTaskBtn::setBtnActive(m_taskBtn, m_data.state);
    return true;
}
