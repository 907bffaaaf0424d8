// A window in which the player picks one of his things. Each kind of it says which things, what they tell about
// themselves, and what the choice does:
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

class XwItemChooser : public Component {
protected:
    using Key = std::tuple<int, int, int, int>;  // the largest stands in front
    struct Order {
        const char* name;  // a key of the text table
        Key (*key)(const ItemPtr& item);
    };
    virtual void OnConfirm() = 0;  // m_chosen is none before the first touch
    virtual std::string Describe(const ItemPtr& item) const;
    virtual void OnChosen() {}
    virtual void OnCancel() { CloseWindow(); }
    void Created() override;
    void CloseWindow();
    // With several orders the player may change them. What was chosen stays so while it is there.
    void Show(const std::string& title, std::vector<ItemPtr> items, std::span<const Order> orders);
    void RevealChosen();  // where the list is long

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
    Ref<KitLabel> m_title, m_name, m_desc;
    XW_TEMPLATE(XwItemChooser, Component, m_nullState, m_chosenSet, m_sort, m_itemNode, m_scroll, m_itemSlot, m_title,
                m_name, m_desc, OnConfirm, OnCancel)
};
