// The lamp shop: its goods change, grow with its level, and a wheel gives something away.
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
        int index, unlockLevel;  // its place, from 1 on; the level of the shop that sells it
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
    int m_place = 0;        // of the light on the wheel, from 0
    int m_landing = -1;     // where it will stop; -1: it stands
    int m_newCreature = 0;  // that the wheel has brought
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
