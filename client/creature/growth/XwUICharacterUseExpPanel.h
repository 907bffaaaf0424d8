// The page on which a creature is fed: each touch of the food is one bite, and the bar tells at once what it will do.
// Whoever has bitten has eaten, also when the player turns to something else.
#pragma once
#include "XwCharacterPage.h"

class KitLabel;
class KitGrid;
class KitProgress;
class XwUIExpPotionSlot;

class XwUICharacterUseExpPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;
    void Disabled() override;

private:
    bool EatExpPotionProc(XwUIExpPotionSlot& slot);
    void ShowExp();
    bool Feed();
    void FinishedProc();
    void OnEaten();
    void OnRefused();

    CardPtr m_card, m_fed;  // as it is, and as it will be
    CardPtr m_eater;        // until the answer comes
    int m_cardOldLv = 0, m_oldPowerValue = 0;
    Ref<KitGrid> m_expPotionGrid;
    Ref<KitLabel> m_currLvLabel, m_nextLvLabel, m_currExpLabel, m_tip;
    Ref<KitProgress> m_expSlider;
    XW_TEMPLATE(XwUICharacterUseExpPanel, XwCharacterPage, m_expPotionGrid, m_currLvLabel, m_nextLvLabel,
                m_currExpLabel, m_tip, m_expSlider, FinishedProc)
};
