// The shop that the player may find on a treasure hunt. Once closed, it can't be opened again.
#pragma once
#include "Component.h"
#include "item_shops.h"

class KitGrid;

class XwTreasureShop : public Component {
public:
    static void CreatWindow(const rec::List<ShopItem>& items);
    void Ask(int itemId);

protected:
    void Created() override;

private:
    void Show();
    void Buy(int amount);
    void OnBought();
    void CloseWindow();

    rec::List<ShopItem> m_items;
    int m_itemId = 0, m_amount = 0;  // of the current purchase
    Ref<KitGrid> m_grid;
    XW_TEMPLATE(XwTreasureShop, Component, m_grid, CloseWindow)
};

class XwTreasureShopItem : public Component {
public:
    void Show(const ShopItem& goods);

private:
    void OnClick();
    int m_itemId = 0;
    Ref<class XwUIItemBaseSlot> m_slot;
    Ref<class KitLabel> m_name, m_price;
    Ref<class KitSprite> m_currency;
    Ref<Object> m_buy, m_soldOut;
    XW_TEMPLATE(XwTreasureShopItem, Component, m_slot, m_name, m_price, m_currency, m_buy, m_soldOut, OnClick)
};
