// The goods that the player looks at: what they are, how many he has, what they cost, how many he wants, and the button
// that buys them. XwShopShelf has one.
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
    int GetAmount() const;                                             // that he wants; 1 where he can't choose
    static int GetPriceItem(CurShopType type, const ShopItem& goods);  // what the goods are paid with
    void Set(const std::string& spriteName);                           // another picture for the price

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
