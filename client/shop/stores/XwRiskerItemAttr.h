// Details of the goods that are selected in a shop: description, how many the player has, price, amount to buy, and the
// button that buys them. It is a part of XwShopShelf.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "CurShopType.h"
#include "item_shops.h"

class KitLabel;
class KitSprite;
class XwAmountPicker;
class XwUIItemBaseSlot;

class XwRiskerItemAttr : public Component {
public:
    void Init(CurShopType type, const ShopItem& goods, const Callback<>& buy);
    int GetAmount() const;                                             // amount to buy; 1 if the player can't choose it
    static int GetPriceItem(CurShopType type, const ShopItem& goods);  // item id of the currency
    // Whether players choose how many pieces they buy. The traveller has ShopItem::num of them; the tile shop has
    // gashaponScoreLimit, or any number if that is 0. All other goods are packs of `num` pieces.
    static bool IsSoldByPiece(CurShopType type, const ShopItem& goods);
    void Set(const std::string& spriteName);  // changes the picture of the currency

protected:
    void Created() override;

private:
    void ShowOwned();
    void ShowPrice();
    void OnBuy();

    Callback<> CurFun;
    CurShopType m_type = CurShopType::E_SHOP_FRIEND;
    ShopItem m_shopData;
    Ref<Object> m_chosen, BuyBtn, BuyOverBtn;
    Ref<XwUIItemBaseSlot> Icon;
    Ref<KitLabel> Name, ShopName, Num, CurDesc, TotalPrice;
    Ref<KitSprite> PriceIconSpr;
    Ref<XwAmountPicker> m_amount;
    XW_TEMPLATE(XwRiskerItemAttr, Component, m_chosen, BuyBtn, BuyOverBtn, Icon, Name, ShopName, Num, CurDesc,
                TotalPrice, PriceIconSpr, m_amount, OnBuy)
};
