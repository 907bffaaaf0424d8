// Asks the player how many of an item to buy, sell or use, and shows the total price.
//
//     XwAmountWindow::Create({.title = t, .itemId = id, .most = 99, .price = 30}, {this, &UIBallControl::Buy});
#pragma once
#include "Callback.h"
#include "Component.h"
#include "named_currencies.h"

class KitLabel;
class KitSprite;
class XwAmountPicker;
class XwUIItemBaseSlot;

class XwAmountWindow : public Component {
public:
    struct Question {
        std::string title;  // also the text of the button
        int itemId = 0, most = 1;
        int price = 0, priceItem = Named::GOLD;  // per item; 0: no price is shown
        bool isSale = false;                     // the player receives the price instead of paying it
    };
    // If the player can't own any more of the item, only a message is shown. `chosen` is called with the amount. If the
    // player can't pay for it, XwMoney::OpenRecharge says so instead.
    static void Create(const Question& question, const Callback<int>& chosen);

protected:
    void CloseWindow();
    void OnConfirm();

private:
    Question m_question;
    Callback<int> m_chosen;
    Ref<XwAmountPicker> m_amount;
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<Object> m_title, m_confirm;
    Ref<KitLabel> m_name, m_owned, m_desc, m_priceWord, m_price;
    Ref<KitSprite> m_priceIcon;
    XW_TEMPLATE(XwAmountWindow, Component, m_amount, m_slot, m_title, m_confirm, m_name, m_owned, m_desc, m_priceWord,
                m_price, m_priceIcon, CloseWindow, OnConfirm)
};
