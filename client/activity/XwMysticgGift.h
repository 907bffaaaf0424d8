// The secret gifts: packs for real money. Each can be bought only after the one before it.
#pragma once
#include "XwUIWindow.h"
#include "secret_gifts.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCountdown;

class XwMysticgGiftSan : public Component {
public:
    // `place` counts from 1; `bought` is the place of the last pack bought.
    void Show(const SecretGiftAwardItem& gift, int place, int bought);

private:
    void OnBuyBtn();
    SecretGiftAwardItem m_gift;
    Ref<KitSprite> GiftIcon;
    Ref<Object> NoShow, Open, BuyBtn, hasBuyBtn;
    Ref<KitLabel> Name, Num;
    Ref<KitGrid> ItemPos;
    XW_TEMPLATE(XwMysticgGiftSan, Component, GiftIcon, NoShow, Open, BuyBtn, hasBuyBtn, Name, Num, ItemPos, OnBuyBtn)
};

class XwMysticgGift : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;

private:
    void Ask();
    void OnMysticgGiftResp(const SecretGiftSC& reply);
    void OnCloseUIBtn();

    Ref<XwCountdown> m_time;
    Ref<KitLabel> m_des;
    Ref<KitGrid> m_gifts;
    XW_TEMPLATE(XwMysticgGift, XwUIWindow, m_time, m_des, m_gifts, OnCloseUIBtn)
};
