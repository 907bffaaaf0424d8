// The next step in raising a creature: how the stats change, the price, a requirement, and the button for it.
//
//     <Use template="Characters/GrowthStep" ref="m_step"/>       its button calls OnStep of the page
//     m_step->Show(card, next, costs, needLv, isPossible);
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;

class XwGrowthStep : public Component {
public:
    struct Cost {
        int itemId, count;
    };
    void Show(const Card& card, const Card& next, const std::vector<Cost>& costs, int needLv, bool isPossible);
    void ShowNeed(const std::string& text);  // a requirement besides the price
    void ShowTop(const std::string& text);   // if there is no next step

private:
    Ref<KitGrid> m_changes, m_costs;
    Ref<KitLabel> m_needLabel, m_topLabel;
    Ref<Object> m_next, m_top, m_redPoint;
    XW_TEMPLATE(XwGrowthStep, Component, m_changes, m_costs, m_needLabel, m_topLabel, m_next, m_top, m_redPoint)
};
