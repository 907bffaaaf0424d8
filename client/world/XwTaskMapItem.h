// The mark of a task on a map. A tap leads there.
#pragma once
#include "Component.h"
#include "task.h"

class KitLabel;
class KitSprite;

class XwTaskMapItem : public Component {
public:
    static Ref<XwTaskMapItem> Create(const TaskData& task, const Ref<Object>& parent, Vec3 place, bool touchable);

private:
    void OnClick();

    TaskData m_taskData;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_taskName;

    XW_TEMPLATE(XwTaskMapItem, Component, m_icon, m_taskName, OnClick)
};
