// A page of the creature window: improves the creature by giving it others for company, which are used up.
#pragma once
#include "XwCharacterPage.h"
#include "creature.h"

class CreatureMeal;

class XwUICharacterImprovePanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    void DoImproveEvent(const std::vector<CreatureId>& eaten);
    void OnImproved();

    CardPtr m_card;
    Card m_before;  // copy of the creature from before the request
    int m_oldPowerValue = 0;
    Ref<CreatureMeal> m_meal;
    XW_TEMPLATE(XwUICharacterImprovePanel, XwCharacterPage, m_meal)
};
