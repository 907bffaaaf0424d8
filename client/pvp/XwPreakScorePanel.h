// How the rounds of a fight stand.
#pragma once
#include <vector>

#include "CardPtr.h"

class XwPreakScorePanel {
public:
    static void CreatWindow(const std::vector<CardPtr>& own, const std::vector<CardPtr>& enemies, int ownWins,
                            int enemyWins, int rounds);
};
