// The flow of a battle; there is one while a battle runs.
#pragma once
#include "Component.h"

class XwBattleEntityManager : public Component {
public:
    static inline Ref<XwBattleEntityManager> m_self;

    XW_TEMPLATE(XwBattleEntityManager, Component)
};
