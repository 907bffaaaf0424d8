// The entry window of all fights against players.
#pragma once
#include "Component.h"

class XwUIEnterWinPVP : public Component {
public:
    static inline Ref<XwUIEnterWinPVP> m_Instance;

    XW_TEMPLATE(XwUIEnterWinPVP, Component)
};
