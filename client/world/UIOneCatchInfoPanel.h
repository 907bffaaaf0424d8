// Lists the bells that are needed to catch all creatures lured by incense, with buttons that buy more of them.
#pragma once
#include "Component.h"
#include "battle_common.h"
#include "item_shops.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class UIOneCatchInfoPanel : public Component {
public:
    void F_SetMode(const rec::List<Enemy>& enemyList, int costTotal);  // costTotal is in stamina
    static int GetBallIdByCardRare(int rare);                          // -1 if there is none

protected:
    void Created() override;

private:
    void RequestShop();
    void OnShop(const AdventurerShopSC& shop);
    void F_UpdateItemNum();

    rec::List<Enemy> m_enemies;
    rec::List<ShopItem> m_goods;
    Ref<KitLabel> m_CostTotal;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(UIOneCatchInfoPanel, Component, m_CostTotal, m_Grid)
};

// A row of that list: one kind of bell.
class UIBallControl : public Component {
public:
    void F_SetMode(int ballId, int needed, const ShopItem* onSale);  // onSale is null if the shop doesn't sell it

private:
    void OnClickBuyBtn();

    ShopItem m_ShopItem;
    Ref<XwUIItemBaseSlot> m_BallIcon;
    Ref<KitLabel> m_name, m_HaveLabel;
    Ref<Object> m_BuyBtn;
    XW_TEMPLATE(UIBallControl, Component, m_BallIcon, m_name, m_HaveLabel, m_BuyBtn, OnClickBuyBtn)
};
