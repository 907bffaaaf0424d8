// A tooltip with details of an item, next to the finger.
#pragma once
#include "Component.h"

class KitLabel;
class XwUIItemBaseSlot;

class XwItemShortcutShowWindow : public Component {
public:
    static void Create(int itemId, const Ref<Object>& beside);
    static void Create(int itemId, Vec2 pixel);
    static void Close();

protected:
    void HideWindow() { Close(); }

private:
    void Show(int itemId, Vec2 pixel);

    static inline Ref<XwItemShortcutShowWindow> m_self;
    Ref<Object> m_showPanelTrans, m_amountSet, m_priceSet;
    Ref<XwUIItemBaseSlot> m_slotCS;
    Ref<KitLabel> m_itemNameLabel, m_itemRqrLvLabel, m_keepAmountLabel, m_itemPriceLabel, m_itemDescLabel;
    XW_TEMPLATE(XwItemShortcutShowWindow, Component, m_showPanelTrans, m_amountSet, m_priceSet, m_slotCS,
                m_itemNameLabel, m_itemRqrLvLabel, m_keepAmountLabel, m_itemPriceLabel, m_itemDescLabel, HideWindow)
};
