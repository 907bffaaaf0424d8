// The goods of a shop, six per page. Next to them are details of the selected ones, and the button that buys them. All
// item shops use this.
//
//     <Use template="Shop/Shelf" ref="m_shelf" at="0 -40"/>                                     1160 x 490 units
//     m_shelf->Show(reply.itmes, CurShopType::E_SHOP_UNION, {this, &XwMyShop::Buy});
//     void XwMyShop::Buy(const ShopItem& goods, int amount)        // the player has confirmed
//     m_shelf->Bought();                                           // the server has confirmed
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

// A cell with goods.
class XwShopGoods : public Component {
public:
    void Show(const ShopItem& goods, CurShopType type);
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<Object> m_chosen;

private:
    Ref<KitLabel> m_name, m_price, m_before, m_needs;
    Ref<KitSprite> m_priceIcon, m_rank;  // the required arena rank
    Ref<Object> m_soldOut;
    XW_TEMPLATE(XwShopGoods, Component, m_slot, m_chosen, m_name, m_price, m_before, m_needs, m_priceIcon, m_rank,
                m_soldOut)
};

// Whether an offer is still what the player has agreed to buy, and doesn't cost more.
bool IsAsAgreed(const ShopItem& offer, const ShopItem& agreed);

class XwShopShelf : public Component {
public:
    using Buy = Callback<const ShopItem&, int>;
    void Show(const std::vector<ShopItem>& goods, CurShopType type, const Buy& buy);
    void Bought();  // marks what was bought as sold out, unless its amount is unlimited
    void Clear();   // until new goods arrive
    // Opens a shop's window, and selects the item there as soon as the goods arrive.
    static void Open(void (*shop)(), int64_t itemId);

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
