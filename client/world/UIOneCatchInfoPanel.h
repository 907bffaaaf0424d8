// Which bells it takes to call everybody whom the incense has brought, and the way to buy more of them.
#pragma once
#include "Component.h"
#include "battle_common.h"
#include "item_shops.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class UIOneCatchInfoPanel : public Component {
public:
    void F_SetMode(const rec::List<Enemy>& enemyList, int costTotal);  // the cost is stamina
    static int GetBallIdByCardRare(int rare);                          // -1: no bell is known for it

protected:
    void Created() override;

private:
    void AskShop();
    void OnShop(const AdventurerShopSC& shop);
    void F_UpdateItemNum();

    rec::List<Enemy> m_enemies;
    rec::List<ShopItem> m_goods;
    Ref<KitLabel> m_CostTotal;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(UIOneCatchInfoPanel, Component, m_CostTotal, m_Grid)
};

// One kind of bell.
class UIBallControl : public Component {
public:
    void F_SetMode(int ballId, int needed, const ShopItem* onSale);  // none: nobody sells it

private:
    void OnClickBuyBtn();

    ShopItem m_ShopItem;
    Ref<XwUIItemBaseSlot> m_BallIcon;
    Ref<KitLabel> m_name, m_HaveLabel;
    Ref<Object> m_BuyBtn;
    XW_TEMPLATE(UIBallControl, Component, m_BallIcon, m_name, m_HaveLabel, m_BuyBtn, OnClickBuyBtn)
};
