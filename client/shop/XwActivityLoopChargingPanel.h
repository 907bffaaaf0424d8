// The endless top-up on its page of the activities' window, below "ActivityShow".
#pragma once
#include "Component.h"

class XwActivityLoopChargingPanel : public Component {
public:
    static Ref<XwActivityLoopChargingPanel> Create();

    XW_TEMPLATE(XwActivityLoopChargingPanel, Component)
};
