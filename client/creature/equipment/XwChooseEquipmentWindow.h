// The window in which the player chooses a fruit or an item for a creature to carry. It lists what the player owns, and
// equips the chosen item.
//
//     XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_FRUIT, {this, &XwTeam::ShowFruit}, {}, card);
//
// With PREVIEW it lists all items that the creature can carry, owned or not. Instead of equipping the chosen one, it
// broadcasts E_PET_COMMENT_EQUIP_REPLACE.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "ItemType.h"
#include "RowPtr.h"
#include "XwItemChooser.h"

class XwChooseEquipmentWindow : public XwItemChooser {
public:
    enum EquipmentType : int { E_FRUIT, E_CARRY_ITEM };
    enum Place : int { FRUIT = CarriedPlace::FRUIT, CARRIED = CarriedPlace::ITEM, PREVIEW = 99 };
    static void Create(EquipmentType type, Callback<> confirm, Callback<> cancel, const CardPtr& card, int place = 0);
    static RowPtr<Equipment> GetWorn(const Card& card, int place);  // or null
    static void PutOn(const CardPtr& card, const ItemPtr& item);    // asks before replacing a carried item; reply: 1411

protected:
    void Created() override;
    void OnConfirm() override;
    void OnCancel() override;

private:
    void ShowItems();
    void OnPutOn();

    int m_itemIndex = FRUIT;
    Callback<> m_confirmBack, m_cancelBack;
    CardPtr m_cardInfo;
    XW_TEMPLATE(XwChooseEquipmentWindow, XwItemChooser)
};
