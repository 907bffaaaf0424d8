// The lamp shop. Its goods change every few hours, and its level decides which ones players can buy. It also has a
// lucky wheel.
#pragma once
#include "XwUIWindow.h"
#include "creature.h"
#include "miracle_store.h"

class KitLabel;
class KitProgress;
class KitSprite;
class XwCountdown;
class XwPages;
class XwUIItemBaseSlot;

class XwMiracleStoreShopItem : public Component {
public:
    void Show(const ShopItem& goods, int unlockLevel, int shopLevel);

private:
    Ref<XwUIItemBaseSlot> m_ItemSlot;
    Ref<KitLabel> m_itemNameLabel, m_priceLabel, m_disPriceLabel, m_lockLabel;
    Ref<KitSprite> m_priceIcon;
    Ref<Object> m_sellNull, m_Unlocktip, m_price;
    XW_TEMPLATE(XwMiracleStoreShopItem, Component, m_ItemSlot, m_itemNameLabel, m_priceLabel, m_disPriceLabel,
                m_lockLabel, m_priceIcon, m_sellNull, m_Unlocktip, m_price)
};

class XwMiracleStoreWindow : public XwUIWindow {
public:
    static void MiracleStoreCreat();

protected:
    void Created() override;
    void Enabled() override;

private:
    struct Offer {
        ShopItem goods;
        int index, unlockLevel;  // place in the shop, starting at 1; required level of the shop
    };
    void AskAll();
    void OnStore(const MiracleShopInfoSC& info);
    void OnWheel(const MiracleLotteryItemSC& wheel);
    void OnLanding(const MiracleLotterySC& landing);
    void OnNewCreatures(const GetCardsSC& reply);
    void OnGoods(Object& touched);
    void Buy(const ShopItem& wanted);
    void OnBought();
    void OnRefresh();
    void ShowTurns(int left);
    void OnLottery();
    void OnRule();
    Routine Spin(int target);
    void ShowPrize();
    void OnClickCloseButton();

    MiracleShopInfoSC m_ins;
    std::vector<Offer> m_offers;
    rec::List<MiracleLotteryItem> m_itemLottery;
    int m_chosen = -1, m_lotteryCount = 0;
    int m_place = 0;          // index of the place on the wheel where the light is
    int m_landing = -1;       // index where it will stop; -1 if it isn't moving
    SpeciesId m_newCreature;  // species that the player has won; 0 if none
    Refs<XwMiracleStoreShopItem> m_right;
    Refs<XwUIItemBaseSlot> m_wheel;
    Ref<XwPages> m_goods;
    Ref<Object> m_light, m_spinDot;
    Ref<KitLabel> m_storeLv, m_lotteryTime, m_tip, m_refreshTimesLabel, m_expShow;
    Ref<KitProgress> m_progressBar;
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(XwMiracleStoreWindow, XwUIWindow, m_wheel, m_goods, m_light, m_spinDot, m_storeLv, m_lotteryTime, m_tip,
                m_refreshTimesLabel, m_expShow, m_progressBar, m_time, OnGoods, OnRefresh, OnLottery, OnRule,
                OnClickCloseButton)
};
