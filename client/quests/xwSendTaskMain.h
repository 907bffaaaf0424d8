// The board of errands for creatures.
#pragma once
#include "Component.h"
#include "dispatch_tasks.h"

class xwSendTaskMain : public Component {
public:
    static inline Ref<xwSendTaskMain> m_self;  // while it is open
    static void CreatWindow();

    SendTaskInfo m_sendTaskinfo;  // the chosen one

private:
    XW_TEMPLATE(xwSendTaskMain, Component)
};
