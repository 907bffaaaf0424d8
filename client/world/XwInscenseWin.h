// The incense window: creatures that a lure has brought.
#pragma once
#include "Component.h"

class XwInscenseWin : public Component {
public:
    static void Create(const rec::List<GrassInfo>& grassInfos);
    static inline Ref<XwInscenseWin> instance;

    XW_TEMPLATE(XwInscenseWin, Component)
};
