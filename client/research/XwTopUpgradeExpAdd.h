// A popup with food that gives experience for levels of the roof. Each click adds one piece, and the bar shows the
// result. The food is eaten when the popup closes.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwUIExpPotionSlot;

class XwTopUpgradeExpAdd : public Component {
public:
    static void Show(int level, int exp);

private:
    bool EatExpPotionProc(XwUIExpPotionSlot& slot);
    void LevelUpAction(int exp);
    void UpdateCharacterData();
    void FinishedProc();

    int m_curLv = 0, m_curExp = 0;
    Ref<KitGrid> m_expPotionGrid;
    Ref<KitLabel> m_level, m_exp;
    Ref<KitProgress> m_bar;
    XW_TEMPLATE(XwTopUpgradeExpAdd, Component, m_expPotionGrid, m_level, m_exp, m_bar, FinishedProc)
};
