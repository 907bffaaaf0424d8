// The page on which a creature improves by the company of others.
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
    void DoImproveEvent(const std::vector<int64_t>& eaten);
    void OnImproved();

    CardPtr m_card;
    Card m_before;  // its improvement
    int m_oldPowerValue = 0;
    Ref<CreatureMeal> m_meal;
    XW_TEMPLATE(XwUICharacterImprovePanel, XwCharacterPage, m_meal)
};
