// The player's own guild.
#pragma once
#include "XwSingleton.h"

class UnionDataLogic : public XwSingleton<UnionDataLogic> {
public:
    bool m_isShowUnionRedPoint = false;  // somebody wants to join
    int m_unionPveBattleMaxTurnCount = 0;  // turns that a fight against its boss may take; 0: as many as it needs
};
