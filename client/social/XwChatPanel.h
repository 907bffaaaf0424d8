// The chat window.
#pragma once
#include "Component.h"
#include "combat_platform.h"

class XwChatPanel : public Component {
public:
    static void Create();
    static void PrivateBTnListen();  // the open one turns to its private lines
    static inline Ref<XwChatPanel> m_self;
    PVPRingJoinCS m_JoinInfo;  // the ring room whose link was tapped

    XW_TEMPLATE(XwChatPanel, Component)
};
