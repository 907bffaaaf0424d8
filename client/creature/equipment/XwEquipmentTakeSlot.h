// A slot for a creature's fruit or carried item. A click lets the player replace it; CAST_WEAR_ITEM is broadcast
// afterwards.
//
//     <Use template="Backpack/WornItem" ref="m_fruit"/>      m_fruit->SetInfo(card, XwChooseEquipmentWindow::FRUIT);
#pragma once
#include "CardPtr.h"
#include "XwUIItemBaseSlot.h"

class XwEquipmentTakeSlot : public XwUIItemBaseSlot {
public:
    void SetInfo(const CardPtr& card, int place);

protected:
    void Init() override;
    void ClickHandler() override;

private:
    void ShowAgain() { SetInfo(m_cardInfo, m_itemIndex); }
    CardPtr m_cardInfo;
    int m_itemIndex = 1;
    XW_TEMPLATE(XwEquipmentTakeSlot, XwUIItemBaseSlot)
};
