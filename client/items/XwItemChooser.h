// Base class of windows in which the player selects an item. Subclasses define which items are listed, how they are
// described, and what the choice does:
//
//     <ItemChooser yes="#WEAR_IT" empty="#WEAR_NOTHING"><XwChooseEquipmentWindow/></ItemChooser>
#pragma once
#include <span>

#include "Component.h"
#include "XwUIItemBaseSlot.h"

class KitDropDown;
class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;

class XwItemChooser : public Component {
protected:
    using Key = std::tuple<int, int, int, int>;  // sorted in descending order
    struct Order {
        const char* name;  // key of its text
        Key (*key)(const ItemPtr& item);
    };
    virtual void OnConfirm() = 0;  // m_chosen is null if no item is selected
    virtual std::string Describe(const ItemPtr& item) const;
    virtual void OnChosen() {}
    virtual void OnCancel() { CloseWindow(); }
    void Created() override;
    void CloseWindow();
    // If there are several orders, the player can choose one. The selected item stays selected if it is still listed.
    void Show(const std::string& title, std::vector<ItemPtr> items, std::span<const Order> orders);
    void RevealChosen();  // scrolls to the selected item

    ItemPtr m_chosen;
    Ref<KitScroll> m_scroll;

private:
    void Sort();
    void Choose(XwUIItemBaseSlot& slot);
    void ShowChosen();

    std::vector<ItemPtr> m_items;
    std::span<const Order> m_orders;
    Ref<Object> m_nullState, m_chosenSet;
    Ref<KitDropDown> m_sort;
    Ref<KitGrid> m_itemNode;
    Ref<XwUIItemBaseSlot> m_itemSlot;
    Ref<KitSprite> m_confirm;
    Ref<KitLabel> m_title, m_name, m_desc;
    XW_TEMPLATE(XwItemChooser, Component, m_nullState, m_chosenSet, m_sort, m_itemNode, m_scroll, m_itemSlot, m_confirm,
                m_title, m_name, m_desc, OnConfirm, OnCancel)
};
