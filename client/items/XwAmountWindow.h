// Asks how many of an item, and shows what they cost or bring.
//
//     XwAmountWindow::Create({.title = t, .itemId = id, .most = 99, .price = 30}, {this, &UIBallControl::Buy});
#pragma once
#include "Callback.h"
#include "Component.h"
#include "Named.h"

class KitLabel;
class KitSprite;
class XwAmountPicker;
class XwUIItemBaseSlot;

class XwAmountWindow : public Component {
public:
    struct Question {
        std::string title;  // on the button too
        int itemId = 0, most = 1;
        int price = 0, priceItem = Named::GOLD;  // of one
        bool isSale = false;                     // it brings that, in place of costing it
    };
    // Who has no room for what he buys, or can't pay for so many, reads so instead.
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
