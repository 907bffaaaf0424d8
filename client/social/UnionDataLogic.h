// The player's own guild.
#pragma once
#include "XwSingleton.h"

class UnionDataLogic : public XwSingleton<UnionDataLogic> {
public:
    static inline int m_unionPveBattleMaxTurnCount = 0;  // of the fight in the guild's dungeon
};
