// A list of the player's chests that can contain an item, each with a button to open it.
#pragma once
#include "Component.h"
#include "ItemPtr.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class XwChestPanel : public Component {
public:
    static void ShowChestsWith(int itemId);  // if the player has none, shows where to get one

protected:
    void Created() override;
    void CloseWindow();

private:
    void Show(int itemId);
    void ShowAgain() { Show(m_itemId); }

    int m_itemId = 0;
    Ref<KitGrid> Root;
    XW_TEMPLATE(XwChestPanel, Component, Root, CloseWindow)
};

class XwChestPanelItem : public Component {
public:
    void Show(const ItemPtr& chest);

protected:
    void OnUse();

private:
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<KitLabel> m_name, m_desc;
    XW_TEMPLATE(XwChestPanelItem, Component, m_slot, m_name, m_desc, OnUse)
};
