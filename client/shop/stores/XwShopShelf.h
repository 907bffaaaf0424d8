// The goods of a shop, six to a page, and beside them the chosen ones with their price and the button that buys them.
// All shops of items are made of this.
//
//     <Use template="Shop/Shelf" ref="m_shelf" at="0 -40"/>                                     1160 x 490 units
//     m_shelf->Show(reply.itmes, CurShopType::E_SHOP_UNION, {this, &XwMyShop::Buy});
//     void XwMyShop::Buy(const ShopItem& goods, int amount)        // the player is sure
//     m_shelf->Bought();                                           // and the server has agreed
#pragma once
#include <vector>

#include "Callback.h"
#include "Component.h"
#include "CurShopType.h"
#include "item_shops.h"

class KitLabel;
class KitSprite;
class XwPages;
class XwRiskerItemAttr;
class XwUIItemBaseSlot;

// Goods on the shelf.
class XwShopGoods : public Component {
public:
    void Show(const ShopItem& goods, CurShopType type);
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<Object> m_chosen;

private:
    Ref<KitLabel> m_name, m_price, m_before, m_needs;
    Ref<KitSprite> m_priceIcon, m_rank;  // the rank that it wants
    Ref<Object> m_soldOut;
    XW_TEMPLATE(XwShopGoods, Component, m_slot, m_chosen, m_name, m_price, m_before, m_needs, m_priceIcon, m_rank,
                m_soldOut)
};

class XwShopShelf : public Component {
public:
    using Buy = Callback<const ShopItem&, int>;
    void Show(const std::vector<ShopItem>& goods, CurShopType type, const Buy& buy);
    void Bought();          // what was bought last is taken from the shelf
    void Clear();           // while new goods are on the way
    void Seek(int itemId);  // chosen as soon as it lies there, when the goods come

private:
    void OnGoods(Object& touched);
    void Choose(int index);
    void Ask();
    void Send();

    std::vector<ShopItem> m_goods;
    CurShopType m_type = CurShopType::E_SHOP_FRIEND;
    Buy m_buy;
    int m_chosen = 0, m_bought = -1, m_amount = 1, m_soughtId = 0;
    Refs<XwShopGoods> m_cells;
    Ref<XwPages> m_pages;
    Ref<XwRiskerItemAttr> m_detail;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwShopShelf, Component, m_pages, m_detail, m_nothing, OnGoods)
};
