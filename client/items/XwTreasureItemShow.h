// Shows an item with its picture, name and description, and how many the player has.
//
//     <Use template="Windows/XwTreasureItemShow" ref="m_item"/>      m_item->InitData(itemId);
#pragma once
#include "Component.h"

class KitLabel;

class XwTreasureItemShow : public Component {
public:
    void InitData(int itemId);  // no-op for unknown items

protected:
    void Created() override;

private:
    void ShowCount();

    int m_itemId = 0;
    Ref<class XwUIItemBaseSlot> m_slot;
    Ref<KitLabel> m_name, m_count, m_desc;
    XW_TEMPLATE(XwTreasureItemShow, Component, m_slot, m_name, m_count, m_desc)
};
