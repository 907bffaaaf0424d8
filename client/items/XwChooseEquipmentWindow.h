// What a creature wears: a fruit, or something that it carries. Lists what the player has, and puts the chosen one on.
//
//     XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_FRUIT, {this, &XwTeam::ShowFruit}, {}, card);
//
// With PREVIEW it lists all that the creature may carry, owned or not, and tells E_PET_COMMENT_EQUIP_REPLACE.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "XwItemChooser.h"

class XwChooseEquipmentWindow : public XwItemChooser {
public:
    enum EquipmentType : int { E_FRUIT, E_CARRY_ITEM };
    enum Place : int { FRUIT = 1, CARRIED, PREVIEW = 99 };  // as creatures' equipment counts them
    static void Create(EquipmentType type, Callback<> confirm, Callback<> cancel, const CardPtr& card, int place = 0);
    static const Equipment* GetWorn(const Card& card, int place);  // or none
    static void PutOn(const CardPtr& card, const ItemPtr& item);   // asks before it takes off another; answer: 1411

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
