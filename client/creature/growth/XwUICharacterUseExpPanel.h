// A page of the creature window: gives the creature food for experience. Each tap uses one item, and the bar shows the
// effect at once. What was eaten is sent even if the player leaves the page or chooses another creature.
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
    bool SendEaten();
    void FinishedProc();
    void OnEaten();
    void OnRefused();

    CardPtr m_card, m_preview;  // the creature; a copy that has eaten
    CardPtr m_eater;            // the creature of the pending request
    int m_cardOldLv = 0, m_oldPowerValue = 0;
    Ref<KitGrid> m_expPotionGrid;
    Ref<KitLabel> m_currLvLabel, m_nextLvLabel, m_currExpLabel, m_tip;
    Ref<KitProgress> m_expSlider;
    XW_TEMPLATE(XwUICharacterUseExpPanel, XwCharacterPage, m_expPotionGrid, m_currLvLabel, m_nextLvLabel,
                m_currExpLabel, m_tip, m_expSlider, FinishedProc)
};
