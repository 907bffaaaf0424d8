// The player's own guild.
#pragma once
#include "XwSingleton.h"

class UnionDataLogic : public XwSingleton<UnionDataLogic> {
public:
    int m_unionPveBattleMaxTurnCount = 0;  // turns that a fight against its boss may take; 0: as many as it needs
};
