// What a creature wears: a fruit, or something that it carries. Lists what the player has, and puts the chosen one on.
//
//     XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_FRUIT, {this, &XwTeam::ShowFruit}, {}, card);
//
// With PREVIEW it lists all that the creature may carry, owned or not, and tells E_PET_COMMENT_EQUIP_REPLACE.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"
#include "ItemPtr.h"

class KitDropDown;
class KitGrid;
class KitLabel;
class KitScroll;
class XwUIItemBaseSlot;

class XwChooseEquipmentWindow : public Component {
public:
    enum EquipmentType : int { E_FRUIT, E_CARRY_ITEM };
    enum Place : int { FRUIT = 1, CARRIED, PREVIEW = 99 };  // as creatures' equipment counts them
    static void Create(EquipmentType type, Callback<> confirm, Callback<> cancel, const CardPtr& card, int place = 0);
    static const Equipment* GetWorn(const Card& card, int place);  // or none

protected:
    void Created() override;
    void OnConfirm();
    void OnCancel();

private:
    void Show();
    void OnSort();
    void Choose(XwUIItemBaseSlot& slot);
    void PutOn();
    void OnPutOn();
    void CloseWindow();

    int m_itemIndex = FRUIT;
    Callback<> m_confirmBack, m_cancelBack;
    CardPtr m_cardInfo;
    std::vector<ItemPtr> m_chooseEquipmentItemList;
    ItemPtr m_chosen;
    Ref<Object> m_nullState, m_chosenSet;
    Ref<KitDropDown> m_sort;
    Ref<KitGrid> m_itemNode;
    Ref<KitScroll> m_scroll;
    Ref<XwUIItemBaseSlot> m_itemSlot;
    Ref<KitLabel> m_title, m_name, m_desc;
    XW_TEMPLATE(XwChooseEquipmentWindow, Component, m_nullState, m_chosenSet, m_sort, m_itemNode, m_scroll, m_itemSlot,
                m_title, m_name, m_desc, OnConfirm, OnCancel)
};
