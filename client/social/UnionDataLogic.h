// The player's own guild.
#pragma once
#include "XwSingleton.h"

class UnionDataLogic : public XwSingleton<UnionDataLogic> {
public:
    bool m_isShowUnionRedPoint = false;  // somebody wants to join
};
