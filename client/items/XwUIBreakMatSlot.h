// A slot for a price: the amount that the player has and the amount needed, in red if the player has too little. It
// updates itself when the bag changes. A click shows where to get more.
//
//     m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", row.m_costItemList,
//         [](XwUIBreakMatSlot& slot, const auto& cost) { slot.Create(cost.m_costItemId, cost.m_costItemNum); });
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIBreakMatSlot : public XwUIItemBaseSlot {
public:
    void Create(int itemId, int need);
    bool IsEnough() const;
    bool m_isCanUpdate = true;  // update when the bag changes

protected:
    void Init() override;
    void ClickHandler() override;

private:
    void UpdateItem();
    int m_needAmount = 0;
    XW_TEMPLATE(XwUIBreakMatSlot, XwUIItemBaseSlot, m_isCanUpdate)
};
