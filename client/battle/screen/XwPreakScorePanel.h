// The score of a peak fight, shown for some seconds between the rounds.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwPreakScorePanel : public Component {
public:
    static void CreatWindow(const std::vector<CardPtr>& own, const std::vector<CardPtr>& enemies, int ownWins,
                            int enemyWins, int rounds);

private:
    static inline Ref<XwPreakScorePanel> m_self;
    Ref<KitLabel> m_round, m_score;
    Ref<KitGrid> m_own, m_enemies;
    XW_TEMPLATE(XwPreakScorePanel, Component, m_round, m_score, m_own, m_enemies)
};
