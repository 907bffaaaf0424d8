// What something costs: how much of it the player has and how much it takes, red while that is too little. It keeps
// itself up to date; a click shows where more comes from.
//
//     m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", row.m_costItemList,
//         [](XwUIBreakMatSlot& slot, const auto& cost) { slot.Create(cost.m_costItemId, cost.m_costItemNum); });
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIBreakMatSlot : public XwUIItemBaseSlot {
public:
    void Create(int itemId, int need);
    bool IsEnough() const;
    bool m_isCanUpdate = true;  // with the player's bag

protected:
    void Init() override;
    void ClickHandler() override;

private:
    void UpdateItem();
    int m_needAmount = 0;
    XW_TEMPLATE(XwUIBreakMatSlot, XwUIItemBaseSlot, m_isCanUpdate)
};
