// The pages of the summon hall where players spend summon points: for items, for a few rare ones that are limited per
// week, and for a creature.
#pragma once
#include "Component.h"
#include "item_shops.h"

class KitGrid;
class KitLabel;
class XwComePetShow;
class XwCountdown;
class XwPages;
class XwShopGoods;

class XwPointShop : public Component {
protected:
    void Created() override;

private:
    void AskLists();
    void OnThings(const VipShopSC& reply);
    void OnRare(const VipShopSC& reply);
    void OnBought();
    void OnGoods(Object& touched);

    rec::List<ShopItem> m_things, m_rare;
    Ref<XwPages> m_pages;
    Ref<KitGrid> m_rareGrid;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwPointShop, Component, m_pages, m_rareGrid, m_time, OnGoods)
};

class XwPointCreature : public Component {
protected:
    void Created() override;

private:
    void OnOffer(const VipShopSC& reply);
    void ShowPrice();
    void OnCame();
    void OnClickGetBtn();

    ShopItem m_offer;
    Ref<XwComePetShow> m_pet;
    Ref<KitLabel> m_price, m_text;
    XW_TEMPLATE(XwPointCreature, Component, m_pet, m_price, m_text, OnClickGetBtn)
};
